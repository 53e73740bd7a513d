/// <summary>Publishes its object's plane to all shaders, for those that flatten a model into a shadow on it.</summary>
public class PlaneShadow : Component
{
    [Serialized]
    public Vector4 Offset
    {
        get;
        set
        {
            field = value;
            if (IsActive)
                PublishOffset();
        }
    }

    protected override void OnEnabled() => PublishOffset();

    protected override void OnUpdate()
    {
        Uniforms.Global.Set("_World2PShadow", Owner.WorldToLocal);
        Uniforms.Global.Set("_PShadow2World", Owner.LocalToWorld);
    }

    private void PublishOffset() => Uniforms.Global.Set("_ShadowOffset", Offset);
}
