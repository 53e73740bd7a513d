namespace Orvane.SLGPVP;

/// <summary>One player of an army battle: what it brings, and what the settlement makes of it.</summary>
public partial class OrvSLGPlayer
{
    public uint uid;

    /// <summary>The march with which the player came.</summary>
    public uint pathId;

    public string name = "";
    public uint icon;
    public uint level;

    /// <summary>1 when the player started the action.</summary>
    public int IsSponsor;

    /// <summary>1 when a commander leads the player's army.</summary>
    public int HadCommander;

    /// <summary>Above 0, the camp that this player leads recovers hit points at the end.</summary>
    public int SupportRevert;

    /// <summary>0 for an attacker, 1 for a defender.</summary>
    public int IsDefend;

    /// <summary>Hospital beds: the most soldiers that can be injured instead of dead.</summary>
    public uint InjuredNum;

    public uint DeadNumWithRate;
    public long TotalRevertCount;

    /// <summary>The phalanx type of each slot, 0 for none. The first player of a side lays out its formation.</summary>
    public int[]? Formation;

    public OrvArmy[]? Armys;

    /// <summary>Only the heroes of a side's first player use their skills.</summary>
    public OrvSLGPVPHero[]? Heros;

    /// <summary>Percent by which more soldiers are revived.</summary>
    public float InjuredPre;

    public List<OrvSLGAccount> Accounts = [];
}
