namespace Engine;

/// <summary>Interpolates its object's position, rotation and scale between those of two other objects.</summary>
public sealed class TransformTween : Tween
{
    /// <summary>Defaults to its object's initial transform.</summary>
    public SceneObject? From;

    public SceneObject? To;

    private Vector3 position, scale;
    private Quaternion rotation;

    private protected override void OnPrepare() => (position, rotation, scale) = (Owner.Position, Owner.Rotation, Owner.LocalScale);

    protected override void Apply(float t)
    {
        if (To == null)
            return;
        bool hasFrom = From != null;
        Owner.Position = Vector3.Lerp(hasFrom ? From!.Position : position, To!.Position, t);
        Owner.Rotation = Quaternion.Slerp(hasFrom ? From!.Rotation : rotation, To.Rotation, t);
        Owner.LocalScale = Vector3.Lerp(hasFrom ? From!.LocalScale : scale, To.LocalScale, t);
    }
}
