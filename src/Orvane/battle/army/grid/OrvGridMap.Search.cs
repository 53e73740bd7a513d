using Engine;

namespace Orvane.SLGPVP;

public partial class OrvGridMap
{
    /// <summary>The ways from a square to its neighbours, in the order in which searches try them.</summary>
    public static readonly (int X, int Y)[] _Orients =
        [(-1, -1), (-1, 0), (-1, 1), (0, 1), (1, 1), (1, 0), (1, -1), (0, -1)];

    public static readonly OrientType[] _OrientTypes =
    [
        OrientType.OT_DOWN_LEFT, OrientType.OT_LEFT, OrientType.OT_UP_LEFT, OrientType.OT_UP,
        OrientType.OT_UP_RIGHT, OrientType.OT_RIGHT, OrientType.OT_DOWN_RIGHT, OrientType.OT_DOWN,
    ];

    /// <summary>0 for a corner, 1 for a side.</summary>
    public static readonly int[] _FindCount = [0, 1, 0, 1, 0, 1, 0, 1];

    /// <summary>In a random search each further position ends it when the draw from 0 to 99 is above this.</summary>
    private const int GoOnBelow = 50;

    public int IntDot(int x1, int y1, int x2, int y2) => x1 * x2 + y1 * y2;

    /// <summary>Of the ways asked for, those on which the object can move by its own size.</summary>
    public OrientType CanbeOccupiedAroundArea(OrvGridObj? source, OrientType orient)
    {
        var free = OrientType.OT_NIL;
        if (source is not { IsPlaced: true })
            return free;
        for (int i = 0; i < _Orients.Length; i++)
            if (orient.HasFlag(_OrientTypes[i]) && CanMove(source, i))
                free |= _OrientTypes[i];
        return free;
    }

    /// <summary>The index of the way that leads best towards a cell, or -1.</summary>
    /// <param name="front">Only ways that don't lead back and are free.</param>
    public int CanbeOccupiedAroundArea(OrvGridObj? source, int tx, int ty, bool front)
    {
        if (source is null || tx == source.lb_x && ty == source.lb_y)
            return -1;
        int best = -1, most = int.MinValue;
        for (int i = 0; i < _Orients.Length; i++)
        {
            int weight = IntDot(_Orients[i].X, _Orients[i].Y, tx - source.lb_x, ty - source.lb_y);
            if (weight > most && (!front || weight >= 0 && CanMove(source, i)))
                (best, most) = (i, weight);
        }
        return best;
    }

    /// <summary>The first position next to a square where an object can stand.</summary>
    public bool FindValidityPosInRound(
        int center_x, int center_y, int center_size, OrvGridObj source, out int rx, out int ry) =>
        FindInRound(center_x, center_y, center_size, source, false, out rx, out ry);

    public bool FindValidityPosInRound(OrvGridObj? center, OrvGridObj source, out int rx, out int ry)
    {
        rx = ry = 0;
        return center is not null
            && FindValidityPosInRound(center.lb_x, center.lb_y, center.size, source, out rx, out ry);
    }

    /// <summary>Some position next to a square where an object can stand.</summary>
    public bool FindRandomValidityPosInRound(
        int center_x, int center_y, int center_size, OrvGridObj source, out int rx, out int ry) =>
        FindInRound(center_x, center_y, center_size, source, true, out rx, out ry);

    /// <summary>The nearest position around a square where an object can stand, in ever wider rings.</summary>
    public bool FindValidityPos(int center_x, int center_y, int center_size, OrvGridObj source, out int rx, out int ry)
    {
        rx = ry = 0;
        if (center_size < 1 || !mInited)
            return false;
        while (!FindValidityPosInRound(center_x, center_y, center_size, source, out rx, out ry))
        {
            center_x--;
            center_y--;
            center_size++;
            if (!Contains(center_x, center_y))
                return false;
        }
        return true;
    }

    /// <summary>The first position next to a square, on the side to which the front points, where an object can stand.</summary>
    public bool FindValidityPosInFront(
        int center_x, int center_y, int center_size, int front_x, int front_y, OrvGridObj source,
        out int rx, out int ry) =>
        FindInFront(center_x, center_y, center_size, front_x, front_y, source, false, out rx, out ry);

    public bool FindRandomValidtyPosInFront(
        int center_x, int center_y, int center_size, int front_x, int front_y, OrvGridObj source,
        out int rx, out int ry) =>
        FindInFront(center_x, center_y, center_size, front_x, front_y, source, true, out rx, out ry);

    /// <summary>Some position next to an object, free or not; never straight below it.</summary>
    public void GetRandomPosInRound(OrvGridObj source, out int rx, out int ry)
    {
#pragma warning disable RS0030 // The playback is only a show: the resolver has decided the result, and no peer computes the scatter.
        int orient = GameRandom.Range(0, _Orients.Length - 1);
        int place = GameRandom.Range(0, source.size * _FindCount[orient] - 1);
#pragma warning restore RS0030
        (int ox, int oy) = OffsetAt(orient, place, source.size);
        (rx, ry) = (source.lb_x + ox, source.lb_y + oy);
    }

    /// <summary>
    /// How much the objects in front of one repel it, and the last free way past them. False when nothing is in the way
    /// or no way is free.
    /// </summary>
    public bool CalRepellingForceInRound(
        OrvGridObj source, int front_x, int front_y, out int force, out int force_dir_x, out int force_dir_y)
    {
        force = force_dir_x = force_dir_y = 0;
        if (!mInited || !source.IsPlaced)
            return false;
        foreach ((int ox, int oy) in new GridRing(source.size, source.size))
        {
            if (IntDot(front_x, front_y, ox, oy) <= 0)
                continue;
            if (FindObj(source.lb_x + ox, source.lb_y + oy) is { } other)
                force += other.influence;
            else
                (force_dir_x, force_dir_y) = (ox, oy);
        }
        return force != 0 && (force_dir_x != 0 || force_dir_y != 0);
    }

    /// <summary>A whole object's size along the way, and so many cells along the side that the way leads to.</summary>
    internal static (int X, int Y) OffsetAt(int orient, int place, int size)
    {
        (int dx, int dy) = _Orients[orient];
        return (dx != 0 ? size * dx : place, dy != 0 ? size * dy : place);
    }

    private bool CanMove(OrvGridObj source, int orient)
    {
        (int ox, int oy) = OffsetAt(orient, 0, source.size);
        return CanbeOccupiedArea(source.lb_x + ox, source.lb_y + oy, source);
    }

    private bool FindInRound(
        int center_x, int center_y, int center_size, OrvGridObj source, bool random, out int rx, out int ry)
    {
        rx = ry = 0;
        return Contains(center_x, center_y)
            && Find(center_x, center_y, center_size, source, null, random, out rx, out ry);
    }

    private bool FindInFront(
        int center_x, int center_y, int center_size, int front_x, int front_y, OrvGridObj source, bool random,
        out int rx, out int ry)
    {
        rx = ry = 0;
        return center_x >= 0 && center_y >= 0
            && Find(center_x, center_y, center_size, source, (front_x, front_y), random, out rx, out ry);
    }

    private bool Find(
        int center_x, int center_y, int center_size, OrvGridObj source, (int X, int Y)? front, bool random,
        out int rx, out int ry)
    {
        rx = ry = 0;
        if (center_size < 1 || !mInited)
            return false;
        bool found = false;
        foreach ((int ox, int oy) in new GridRing(center_size, source.size))
        {
            int x = center_x + ox, y = center_y + oy;
            bool behind = front is { } way && IntDot(way.X, way.Y, ox, oy) <= 0;
            // A position in the object's own row or column would leave it in the way that it is asked to clear.
            if (behind || x == source.lb_x || y == source.lb_y || !CanbeOccupiedArea(x, y, source))
                continue;
            (rx, ry) = (x, y);
#pragma warning disable RS0030 // The playback is only a show: the resolver has decided the result, and no peer computes the scatter.
            if (!random || found && GameRandom.Range(0, 100) > GoOnBelow)
#pragma warning restore RS0030
                return true;
            found = true;
        }
        return found;
    }
}
