using ContentTool.Graphs;
using Engine;

namespace Orvane.Tests.PathFinding;

/// <summary>
/// A path-finding world made from a picture, searched without threads or time limits unless a test wants them. Letters
/// mark open cells.
/// </summary>
internal sealed class DrawnWorld : IDisposable
{
    private readonly string[] rows;

    public DrawnWorld(
        string picture, ThreadCount threads = ThreadCount.None, Action<GridGraph>? setUp = null, float frameTime = 1e9f)
    {
        rows = picture.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        World = new() { threadCount = threads, maxFrameTime = frameTime };
        World.Awake(GraphWriter.Write(picture, setUp));
        World.Update();
    }

    public NiceAstarPath World { get; }

    public GridGraph Grid => World.astarData.gridGraph!;

    /// <summary>The middle of a marked cell.</summary>
    public Vector3 this[char mark] => (Vector3)Node(mark).position;

    public GridNode Node(char mark)
    {
        int line = Array.FindIndex(rows, row => row.Contains(mark));
        return Grid.nodes[(rows.Length - 1 - line) * Grid.width + rows[line].IndexOf(mark)];
    }

    public ABPath Request(char from, char to, OnPathDelegate? callback = null) =>
        ABPath.Construct(this[from], this[to], World, callback);

    /// <summary>Searches at once. The path stays claimed, so its lists can be looked at.</summary>
    public ABPath Find(ABPath path)
    {
        path.Claim(this);
        World.StartPath(path);
        World.WaitForPath(path);
        return path;
    }

    /// <summary>The picture with "*" for each cell of a path that has no mark.</summary>
    public string Draw(Path path)
    {
        char[][] drawn = [.. rows.Select(row => row.ToCharArray())];
        foreach (GridNode node in path.path.Cast<GridNode>())
        {
            ref char cell = ref drawn[^(node.nodeInGridIndex / Grid.width + 1)][node.nodeInGridIndex % Grid.width];
            cell = char.IsAsciiLetter(cell) ? cell : '*';
        }
        return string.Join('\n', drawn.Select(row => new string(row)));
    }

    public void Dispose() => World.OnApplicationQuit();
}
