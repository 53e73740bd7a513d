using System.Security.Cryptography;
using System.Text;
using Engine;
using Orvane;

namespace ContentTool.Graphs;

/// <summary>
/// Makes a level's graph document from a picture of its ground, seen from above: a character a cell, the first line
/// farthest away. "#" is blocked, "~" slow to walk on, a digit is a tag; all else is open ground.
/// </summary>
public static class GraphWriter
{
    private const uint SlowPenalty = 5000;

    /// <param name="setUp">Changes the grid's settings: cell size, position, how cells are linked.</param>
    public static byte[] Write(string picture, Action<GridGraph>? setUp = null)
    {
        string[] rows = picture.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        if (rows.Length == 0 || rows.Any(row => row.Length != rows[0].Length))
            throw new ArgumentException("The picture must have at least one line, and all lines must be of one length.");

        var world = new NiceAstarPath { threadCount = ThreadCount.None };
        world.Awake(null);
        var grid = (GridGraph)world.astarData.CreateGraph(typeof(GridGraph));
        grid.collision.up = Vector3.Up;
        setUp?.Invoke(grid);
        grid.unclampedSize = new Vector2(rows[0].Length, rows.Length) * grid.nodeSize;
        // The same picture always gives the same bytes.
        grid.guid = new(BitConverter.ToUInt128(MD5.HashData(Encoding.UTF8.GetBytes(picture))));
        world.graphs = [grid];
        world.OnPostScan = _ => Draw(grid, rows);
        world.Scan();
        return world.astarData.SerializeGraphs();
    }

    private static void Draw(GridGraph grid, string[] rows)
    {
        foreach (GridNode node in grid.nodes)
        {
            char ground = rows[^(node.nodeInGridIndex / grid.width + 1)][node.nodeInGridIndex % grid.width];
            node.Walkable = node.WalkableErosion = ground != '#';
            if (char.IsAsciiDigit(ground))
                node.Tag = (uint)(ground - '0');
            if (ground == '~')
                node.Penalty = SlowPenalty;
        }
        foreach (GridNode node in grid.nodes)
            grid.CalculateConnections(node);
    }
}
