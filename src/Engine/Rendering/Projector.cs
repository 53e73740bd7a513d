namespace Engine;

/// <summary>
/// Projects a material onto everything in its frustum: shadows, decals on the ground. Its shader gets the texture coordinates
/// from the matrix "_Projector", unless it has one of its own.
/// </summary>
public sealed class Projector : Component
{
    public Material? Material;

    /// <summary>The mask of layers that it ignores.</summary>
    public int IgnoreLayers;

    public float Near = 0.1f;
    public float Far = 100;

    /// <summary>Width divided by height.</summary>
    public float AspectRatio = 1;

    /// <summary>Vertical, in degrees.</summary>
    public float FieldOfView = 60;

    /// <summary>Uses a parallel projection.</summary>
    public bool Orthographic;

    /// <summary>Half the height of an orthographic one.</summary>
    public float OrthographicSize = 10;

    internal Matrix WorldToProjector
    {
        get
        {
            Matrix projection = Orthographic
                ? Matrix.Orthographic(OrthographicSize, AspectRatio, Near, Far)
                : Matrix.Perspective(FieldOfView, AspectRatio, Near, Far);
            return projection * Matrix.FromTransform(Owner.Position, Owner.Rotation, Vector3.One).Inverse;
        }
    }

    internal bool Ignores(int layer) => (IgnoreLayers >> layer & 1) != 0;

    internal override void Register() => Game.Rendering.Projectors.Add(this);
    internal override void Unregister() => Game.Rendering.Projectors.Remove(this);
}
