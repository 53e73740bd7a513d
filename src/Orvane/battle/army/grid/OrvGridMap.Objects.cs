namespace Orvane.SLGPVP;

public partial class OrvGridMap
{
    /// <summary>A new object that isn't on the grid yet; null before the grid is built.</summary>
    public OrvGridObj? CreateObj(int size)
    {
        if (!mInited)
            return null;
        var created = new OrvGridObj(NextValidGuid(), size);
        mObjMaps.Add(created.guid, created);
        return created;
    }

    /// <summary>A new object at a position inside the grid, whatever stands there.</summary>
    public OrvGridObj? CreateObj(int x, int y, int size)
    {
        if (!CanbeOccupiedArea(x, y, size) || CreateObj(size) is not { } created)
            return null;
        Station(x, y, created);
        return created;
    }

    public void DestroyObj(OrvGridObj? source)
    {
        if (source is null || !mInited)
            return;
        ReleaseObj(source);
        mObjMaps.Remove(source.guid);
    }

    /// <summary>Takes an object off the grid.</summary>
    public void ReleaseObj(OrvGridObj? source)
    {
        if (source is not null && mInited)
            TakeOff(source);
    }

    public OrvGridObj? FindObj(uint guid) => mObjMaps.GetValueOrDefault(guid);

    public OrvGridObj? FindObj(int x, int y) => FindObj(GetGuid(x, y));

    /// <summary>Moves an object to a cell, if it can stand there.</summary>
    /// <param name="support_round">A blocked object may move by its own size towards the cell instead.</param>
    public bool Occupying(int x, int y, OrvGridObj? source, bool support_round)
    {
        if (source is null)
            return false;
        if (CanbeOccupiedArea(x, y, source))
        {
            Station(x, y, source);
            return true;
        }
        int orient = support_round ? CanbeOccupiedAroundArea(source, x, y, true) : -1;
        if (orient < 0)
            return false;
        (int ox, int oy) = OffsetAt(orient, 0, source.size);
        Station(source.lb_x + ox, source.lb_y + oy, source);
        return true;
    }

    /// <summary>
    /// Asks the resting objects in the square that a target wants to take to make room. False when one of them finds no room or
    /// the square leaves the grid; objects that can't be moved are skipped.
    /// </summary>
    public bool TryForceOccupiedArea(int tx, int ty, OrvGridObj? target)
    {
        if (target is null)
            return false;
        for (int x = tx; x < tx + target.size; x++)
            for (int y = ty; y < ty + target.size; y++)
            {
                if (GetGuid(x, y) == Invalid)
                    return false;
                OrvGridObj? other = FindObj(x, y);
                if (other is null || other == target || other.EnableForceOccupiedAreaCB?.Invoke() != true)
                    continue;
                if (!FindValidityPosInFront(
                        tx, ty, target.size, tx - target.lb_x, ty - target.lb_y, other, out int rx, out int ry))
                    return false;
                other.ForceeOccupiedAreaCB?.Invoke(rx, ry);
            }
        return true;
    }
}
