namespace Orvane;

/// <summary>So many units with a tag have gone.</summary>
public class OrvGOEKIll : OrvGOEBase
{
    public long GoeCount;

    /// <summary>The whole tag.</summary>
    public string? GoeTag;

    private long KillCount;

    public OrvGOEKIll() => GoeType = 0;

    public override void OnStart() => KillCount = 0;

    public override bool CheckGOE(string tag) => tag == GoeTag && ++KillCount >= GoeCount;

    public override bool ForceCheckGOE(OrvUnitMgr units) =>
        GoeTag is not null && units.IsTagedUnitDead(GoeTag) >= Math.Max(GoeCount, 1);
}
