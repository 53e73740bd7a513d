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
    public bool Flat;

    /// <summary>Half the height of a flat one.</summary>
    public float FlatSize = 10;

    internal Matrix WorldToSlide
    {
        get
        {
            Matrix projection = Flat
                ? Matrix.Orthographic(FlatSize, AspectRatio, Near, Far)
                : Matrix.Perspective(FieldOfView, AspectRatio, Near, Far);
            return projection * Matrix.Place(Owner.Position, Owner.Rotation, Vector3.One).Inverse;
        }
    }

    internal override void Enlist() => Game.Drawing.Projectors.Add(this);
    internal override void Dismiss() => Game.Drawing.Projectors.Remove(this);
}
