namespace Orvane;

/// <summary>A check of the battle's end.</summary>
public abstract class OrvGOEBase
{
    /// <summary>The kind, in event files.</summary>
    public long GoeType = -1;

    public virtual void OnStart()
    {
    }

    /// <summary>A unit with this tag has gone: whether that was the last one it took.</summary>
    public virtual bool CheckGOE(string tag) => false;

    /// <summary>The same by the count of all that have gone since the battle began.</summary>
    public virtual bool ForceCheckGOE(OrvUnitMgr units) => false;
}
