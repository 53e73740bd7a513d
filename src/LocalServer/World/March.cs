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

    private static HashSet<uint> BlocksBetween(Tile from, Tile to)
    {
        int steps = Math.Max(1, (int)from.DistanceTo(to) * 2);
        return [.. Enumerable.Range(0, steps + 1).Select(i => from.Offset((to.X - from.X) * i / steps, (to.Y - from.Y) * i / steps).Block)];
    }
}
