namespace Engine;

/// <summary>
/// Paints a material onto everything in the space before its object, as a lamp with a slide does: shadows, marks on the
/// ground. Its shader finds the place in the slide with the matrix "_Projector", unless it has one of its own.
/// </summary>
public sealed class Projector : Component
{
    public Material? Material;

    /// <summary>A bit for each layer that it leaves alone.</summary>
    public int IgnoreLayers;

    public float Near = 0.1f;
    public float Far = 100;

    /// <summary>Width divided by height.</summary>
    public float AspectRatio = 1;

    /// <summary>From the lower to the upper edge, in degrees.</summary>
    public float FieldOfView = 60;

    /// <summary>Its light runs parallel.</summary>
    public bool Orthographic;

    /// <summary>Half the height of a flat one.</summary>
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

    internal override void Register() => Game.Rendering.Projectors.Add(this);
    internal override void Unregister() => Game.Rendering.Projectors.Remove(this);
}
