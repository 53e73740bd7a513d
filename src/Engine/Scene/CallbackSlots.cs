namespace Engine;

/// <summary>Where a component stands in each callback list, counted from 1; 0 is nowhere.</summary>
internal struct CallbackSlots
{
    public int Fixed;
    public int Update;
    public int Late;
    public int Animate;
}
