namespace Orvane.SLGPVP;

/// <summary>How one player came out of the battle.</summary>
public class OrvSLGPlayerResult
{
    public uint uid;
    public uint pathId;
    public string name = "";
    public uint icon;
    public uint level;

    /// <summary>Soldiers brought.</summary>
    public ulong BattleForce;

    /// <summary>Enemy soldiers killed.</summary>
    public ulong Destroy;

    public float Exp;
    public OrvSLGPVPHero[]? Heros;
    public readonly List<OrvSLGArmyResult> ArmyResults = [];
    public readonly List<OrvSLGATKResult> ATKKillResults = [];
    public readonly List<OrvSLGATKResult> ATKInjuredResults = [];
}
