namespace LocalServer;

/// <summary>An army that goes to its target, turns round, and is gone when it is back.</summary>
public sealed class March(SEntryPathInfo info)
{
    public SEntryPathInfo Info => info;

    /// <summary>It sets out again whenever it is back.</summary>
    public bool Repeats { get; init; }

    public Action? OnArrival { get; init; }

    /// <summary>The blocks that its line crosses.</summary>
    public HashSet<uint> Blocks { get; } = BlocksBetween(Tile.Of(info.sourcePos!), Tile.Of(info.targetPos!));

    /// <summary>Whether it is home for good.</summary>
    public bool IsOver { get; private set; }

    /// <summary>Turns it round at each end that it has reached since, even if nobody has looked for hours.</summary>
    /// <returns>Whether it has.</returns>
    public bool Advance(uint now)
    {
        if (now < info.starttime + info.time)
            return false;
        if (Repeats)
            info.starttime += (now - info.starttime) / (2 * info.time) * 2 * info.time;
        while (!IsOver && now >= info.starttime + info.time)
            Turn();
        return true;
    }

    private void Turn()
    {
        bool isBack = info.status == (int)PathMoveStatus.PathMoveStatus_Back;
        if (!isBack)
            OnArrival?.Invoke();
        IsOver = isBack && !Repeats;
        info.status = (int)(isBack ? PathMoveStatus.PathMoveStatus_Go : PathMoveStatus.PathMoveStatus_Back);
        info.starttime += info.time;
    }

    private static HashSet<uint> BlocksBetween(Tile from, Tile to)
    {
        int steps = Math.Max(1, (int)from.DistanceTo(to) * 2);
        return [.. Enumerable.Range(0, steps + 1).Select(i => from.Offset((to.X - from.X) * i / steps, (to.Y - from.Y) * i / steps).Block)];
    }
}
