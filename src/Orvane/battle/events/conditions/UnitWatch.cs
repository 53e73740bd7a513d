namespace Orvane;

/// <summary>Waits for the first unit whose tag contains a string.</summary>
internal sealed class UnitWatch
{
    private readonly OrvUnitMgr units;
    private readonly string tag;

    public UnitWatch(OrvUnitMgr units, string tag)
    {
        (this.units, this.tag) = (units, tag);
        OrvUnitMgr.CreateHandle += OnCreate;
    }

    /// <summary>Null until it has come.</summary>
    public OrvUnit? Unit { get; private set; }

    /// <summary>Battles on one thread receive one another's unit events.</summary>
    private void OnCreate(OrvUnit unit, string unitTag)
    {
        if (unit.UnitMgr != units || !unitTag.Contains(tag))
            return;
        Unit = unit;
        OrvUnitMgr.CreateHandle -= OnCreate;
    }
}
