namespace Orvane;

/// <summary>What decides for a unit: its behaviours, apart from movement.</summary>
public class OrvULogic : OrvEntity
{
    private OrvUnit? mUnit;

    public OrvUnit? BindUnit => mUnit;

    public void SetBindUnit(OrvUnit unit) => mUnit = unit;
}
