/*
 * Moves its object in world or parent space; set WorldSpace before Begin, which reads the start
 * through Value.
 */
namespace Engine;

/// <summary>Moves its object.</summary>
public sealed class PositionTween : VectorTween
{
    public override Vector3 Value
    {
        get => WorldSpace ? Owner.Position : Owner.LocalPosition;
        set
        {
            if (WorldSpace)
                Owner.Position = value;
            else
                Owner.LocalPosition = value;
        }
    }
}
