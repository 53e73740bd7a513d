namespace Orvane;

public class OrvEDCreateUnit : OrvEData
{
    public long UnitTableID;
    public long TeamID;
    public string UnitTag = "";

    /// <summary>What the unit shows while it is born, as a value of <see cref="OrvUnitAnimState"/>.</summary>
    public long BornState;

    public double BornTime;
    public string CreateHint = "";
}
