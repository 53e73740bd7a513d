namespace Engine;

/// <summary>Moves its object.</summary>
public sealed class PositionTween : VectorTween
{
    public override Vector3 Value
    {
        get => InWorld ? Owner.Position : Owner.LocalPosition;
        set
        {
            if (InWorld)
                Owner.Position = value;
            else
                Owner.LocalPosition = value;
        }
    }
}
