namespace Orvane.SLGPVP;

/// <summary>How one army came out of the battle.</summary>
public class OrvSLGArmyResult
{
    public OrvArmy Army;
    public ulong TotalNum;
    public ulong KillNum;
    public ulong InjuredNum;
    public ulong DeadNum;
}
