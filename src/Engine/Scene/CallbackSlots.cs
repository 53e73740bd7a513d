namespace Engine;

/// <summary>A component's 1-based index in each callback list; 0 when it isn't listed.</summary>
internal struct CallbackSlots
{
    public int Fixed;
    public int Update;
    public int Late;
    public int Animate;
}
