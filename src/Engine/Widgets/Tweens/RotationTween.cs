namespace Engine;

/// <summary>Turns its object, in degrees.</summary>
public sealed class RotationTween : VectorTween
{
    public override Vector3 Value
    {
        get => InWorld ? Owner.Euler : Owner.LocalEuler;
        set
        {
            if (InWorld)
                Owner.Euler = value;
            else
                Owner.LocalEuler = value;
        }
    }
}
