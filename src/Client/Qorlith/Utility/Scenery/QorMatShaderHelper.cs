namespace Qorlith;

/// <summary>Lets a clip animate a number of the material beside it, through <see cref="TargetValue"/>.</summary>
public class QorMatShaderHelper : Component
{
    public string PropertieName = "";
    public float TargetValue;

    private Renderer? mRenderer;

    /// <summary>What the material was last given.</summary>
    public float value { get; private set; }

    protected override void OnCreate() => Apply();

    protected override void OnUpdate() => Apply();

    private void Apply()
    {
        if (TargetValue == value)
            return;
        value = TargetValue;
        mRenderer ??= Owner.Get<Renderer>();
        mRenderer?.Material?.Uniforms.Set(PropertieName, value);
    }
}
