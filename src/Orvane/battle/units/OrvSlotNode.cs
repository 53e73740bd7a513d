using Engine;

namespace Orvane;

/// <summary>A slot where one soldier finds cover.</summary>
public class OrvSlotNode
{
    public Vector3 Pos;
    public Vector3 Forward;
    private OrvUnit? mHolder;
    private bool mIsReady;

    public OrvUnit? Holder => mHolder;

    /// <summary>A living soldier stands here, or is on the way.</summary>
    public bool HadHolder => mHolder is { IsGone: false };

    public bool isReady => mIsReady;

    /// <summary>An empty copy of this slot.</summary>
    public OrvSlotNode Free() => new() { Pos = Pos, Forward = Forward };

    public void SetHolder(OrvUnit? unit) => mHolder = unit;

    public void Ready()
    {
        if (mHolder is not null)
            mIsReady = true;
    }

    /// <summary>A dead soldier leaves the slot free.</summary>
    public void UpdateHolder()
    {
        if (mHolder is not null && !HadHolder)
            Clear(false);
    }

    /// <param name="clear_holder">The soldier learns that its cover is gone.</param>
    public void Clear(bool clear_holder)
    {
        OrvUnit? holder = mHolder;
        (mHolder, mIsReady) = (null, false);
        if (clear_holder)
            holder?.mSoldierAttribute?.SetShielder(null, null, 0);
    }

    /// <summary>Frees the slot if it is this unit that holds it.</summary>
    public bool Clear(OrvUnit unit)
    {
        if (mHolder != unit)
            return false;
        Clear(true);
        return true;
    }
}
