/*
 * Interpolates each Euler angle by itself, so going from 350 to 10 turns back through 180, not
 * across 360.
 */
namespace Engine;

/// <summary>Rotates its object, in degrees.</summary>
public sealed class RotationTween : VectorTween
{
    public override Vector3 Value
    {
        get => WorldSpace ? Owner.Euler : Owner.LocalEuler;
        set
        {
            if (WorldSpace)
                Owner.Euler = value;
            else
                Owner.LocalEuler = value;
        }
    }
}
