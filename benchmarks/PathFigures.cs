/*
 * Measures the path finder on two generated grids, one with scattered rocks and one a maze,
 * against PlainSearch on the same grid and the same pairs of cells. Each grid is drawn as text,
 * loaded into a world and searched for suitable pairs; then both finders run all pairs as one
 * timed batch. Fixed seeds make grids and pairs the same in each run, so that figures can be
 * compared.
 */
using ContentTool.Graphs;
using Engine;

namespace Benchmarks;

/// <summary>Searches on large grids, as units ask for them, beside the plainest search one could write.</summary>
public sealed class PathFigures : ISubject
{
    private const int Side = 512;
    private const int Searches = 12;
    private const int LongestWay = 1024;

    public string Name => "paths";

    public void Measure(Report report)
    {
        Compare(report, "paths.open", Scattered(new Random(1)));
        Compare(report, "paths.maze", Maze(new Random(1)));
    }

    private static void Compare(Report report, string name, string picture)
    {
        // The search figures may be asked for without a grid's name: "paths.search.alloc" matches
        // neither "paths.open" nor "paths.maze", yet needs the open grid to be built.
        if (!report.Wants(name) && !report.Wants("paths.search"))
            return;
        // No worker threads and a practically endless time budget, so that the searches run on the
        // calling thread, inside the updates that are timed.
        var world = new NiceAstarPath { threadCount = ThreadCount.None, maxFrameTime = 1e9f };
        world.Awake(GraphWriter.Write(picture));
        world.Update();
        GridGraph grid = world.astarData.gridGraph!;
        var plain = new PlainSearch(grid);
        (int From, int To)[] ways = FindWays(grid, plain);
        (Vector3 From, Vector3 To)[] points = [.. ways.Select(way => (Place(way.From), Place(way.To)))];
        int found = 0;
        // Claim and Release must name the same owner; the array of pairs serves as one. Counting
        // the cells reads each result before the path is given back.
        OnPathDelegate release = path =>
        {
            found += path.path.Count;
            path.Claim(ways);
            path.Release(ways);
        };

        // One batch: all twelve searches are started, then the world is driven by hand, since no
        // game loop runs here. Figures for a single search are therefore divided by Searches.
        void Ours()
        {
            foreach ((Vector3 from, Vector3 to) in points)
                world.StartPath(ABPath.Construct(from, to, world, release));
            world.Update();
            world.ReturnPaths(false);
        }

        void Theirs()
        {
            foreach ((int from, int to) in ways)
                found += plain.Find(from, to);
        }

        report.Add($"{name}.ratio", Benchmarks.Measure.Ratio(Ours, Theirs), "times");
        report.Add($"{name}.search", Benchmarks.Measure.LeastMicroseconds(Ours) / Searches, "us");
        if (name == "paths.open")
            report.Add("paths.search.alloc", Benchmarks.Measure.AllocatedBytes(Ours, 10) / Searches, "bytes");
        world.OnApplicationQuit();

        Vector3 Place(int cell) => (Vector3)grid.nodes[cell].position;
    }

    private static (int From, int To)[] FindWays(GridGraph grid, PlainSearch plain)
    {
        // Draws pairs until twelve fit, so the loop ends only on a grid that has enough of them.
        // The cheap test of walkability and area comes first and spares a full search over the
        // grid for cells that aren't connected.
        var random = new Random(2);
        var ways = new List<(int, int)>();
        while (ways.Count < Searches)
        {
            int from = random.Next(grid.nodes.Length), to = random.Next(grid.nodes.Length);
            bool connected = grid.nodes[from].Walkable && grid.nodes[from].Area == grid.nodes[to].Area;
            // A result of 1 means that both ends are the same cell, and 0 that there is no way;
            // 1,024 cells or more is too long for this comparison.
            if (connected && plain.Find(from, to) is > 1 and < LongestWay)
                ways.Add((from, to));
        }
        return [.. ways];
    }

    /// <summary>
    /// Three cells in ten are rock: Next(10) gives 0 to 9, and 0, 1 and 2 become '#'.
    /// </summary>
    private static string Scattered(Random random) => string.Join('\n', Enumerable.Range(0, Side)
        .Select(_ => string.Concat(Enumerable.Range(0, Side).Select(_ => random.Next(10) < 3 ? '#' : '.'))));

    /// <summary>Halls of one cell's width between walls, dug out at random, with a few doors so that ways stay short.</summary>
    private static string Maze(Random random)
    {
        char[][] cells = [.. Enumerable.Range(0, Side).Select(_ => Enumerable.Repeat('#', Side).ToArray())];
        // The stack holds the way back to the first cell. Steps are two cells long, so halls lie
        // on odd coordinates and a wall remains between neighbours.
        var digging = new Stack<(int X, int Z)>([(1, 1)]);
        cells[1][1] = '.';
        (int X, int Z)[] steps = [(2, 0), (-2, 0), (0, 2), (0, -2)];
        while (digging.TryPeek(out (int X, int Z) place))
        {
            (int X, int Z)[] free = [.. steps.Where(step => IsRock(place.X + step.X, place.Z + step.Z))];
            if (free.Length == 0)
            {
                // A dead end: going back one cell lets digging go on from an earlier place that
                // still has rock beside it. The maze is done when the stack is empty.
                digging.Pop();
                continue;
            }
            (int x, int z) = free[random.Next(free.Length)];
            // Opens the new cell and the wall before it. From (3, 5) with the step (-2, 0), these
            // are (1, 5) and (2, 5).
            cells[place.Z + z / 2][place.X + x / 2] = cells[place.Z + z][place.X + x] = '.';
            digging.Push((place.X + x, place.Z + z));
        }
        // 13,107 draws, some of which hit cells that are open already. The upper bound of Next is
        // exclusive, so the outer border stays rock.
        for (int i = 0; i < Side * Side / 20; i++)
            cells[random.Next(1, Side - 1)][random.Next(1, Side - 1)] = '.';
        return string.Join('\n', cells.Select(row => new string(row)));

        bool IsRock(int x, int z) => x > 0 && z > 0 && x < Side - 1 && z < Side - 1 && cells[z][x] == '#';
    }
}
