/*
 * Draws small maps as text, searches them with the real pathfinder and compares the path with a
 * drawing, a plain reference search or a cost worked out separately. In the pictures a letter
 * names a cell, # is a wall, ~ is slow ground, a digit is the cell's tag and stars mark the path.
 * A test requests a path, adjusts its options and only then lets the world find it, since the
 * options steer the search. The tests that need several grids or extra links add them by hand.
 */
using Engine;

namespace Orvane.Tests.PathFinding;

public class PathSearchTests
{
    /// <summary>The way from A to B is drawn in stars.</summary>
    [Theory]
    [InlineData("straight", """
        .......
        .A***B.
        .......
        """)]
    [InlineData("diagonal steps are shorter", """
        ....*B
        ...*..
        ..*...
        .A....
        """)]
    [InlineData("around a wall", """
        ...*...
        ..*#*..
        A*.#.*.
        ...#..B
        ...#...
        """)]
    [InlineData("other tags are walls", """
        ...*...
        ..*2*..
        A*.2.*.
        ...2..B
        ...5...
        """)]
    [InlineData("slow ground costs more than a small detour", """
        .~~~.
        A~~~B
        *~~~*
        .***.
        """)]
    public void PathsTakeTheCheapestWay(string what, string drawn)
    {
        // The stars are the answer, so the search gets plain ground in their place.
        using var world = new DrawnWorld(drawn.Replace('*', '.'));

        ABPath path = world.Find(OnOpenGround(world.Request('A', 'B')));

        Assert.Equal((what, drawn), (what, world.Draw(path)));
        Assert.Equal((world.Node('A'), world.Node('B')), (path.path[0], path.path[^1]));
        Assert.Equal(path.path.Select(node => (Vector3)node.position), path.vectorPath);
    }

    [Fact]
    public void EveryStepIsThatOfThePlainSearch()
    {
        var random = new Random(7);
        int compared = 0;
        for (int round = 0; round < 60; round++)
        {
            // Of the 13 characters, 6 are open ground, 2 are slow, 1 carries tag 2 and 4 are
            // walls. A then goes into the first 800 cells and B into the last 800, so they never
            // share one.
            char[] cells = [.. Enumerable.Range(0, 40 * 40).Select(_ => "......~~2####"[random.Next(13)])];
            (cells[random.Next(800)], cells[800 + random.Next(800)]) = ('A', 'B');
            using var world = new DrawnWorld(string.Join('\n', cells.Chunk(40).Select(row => new string(row))));
            var reference = new ReferenceSearch(world.Grid, 1);

            ABPath path = OnOpenGround(world.Request('A', 'B'));
            path.nnConstraint.constrainDistance = false;
            using LogCapture log = Log.Capture();
            world.Find(path);

            if (world.Node('A').Area != world.Node('B').Area)
                continue;
            Assert.Equal(reference.Find(world.Node('A'), world.Node('B')), path.path);
            // The same path could come from a different order of search, so the number of nodes
            // searched must agree too.
            Assert.Equal(reference.SearchedNodes, path.searchedNodes);
            compared++;
        }
        Assert.True(compared > 30, $"only {compared} pictures had a way to look for");
    }

    [Fact]
    public void AWalledOffTargetIsReplacedByTheNearestCellWithinFourUnits()
    {
        // The wall cuts B off entirely. C in column 5 is three cells from B in column 8, so it is
        // within the limit.
        using var world = new DrawnWorld("""
            ......#..
            A....C#.B
            ......#..
            """);

        ABPath path = world.Find(world.Request('A', 'B'));

        Assert.Equal(PathCompleteState.Complete, path.CompleteState);
        Assert.Same(world.Node('C'), path.path[^1]);
    }

    /// <summary>
    /// The pictures fail at different stages. In the first, the nearest cell on A's side is six
    /// cells from B, too far to stand in for it. In the second, tag 2 is no wall to the map, so the
    /// search starts and runs dry. In the third, A's only neighbour is barred, so nothing is
    /// opened.
    /// </summary>
    [Theory]
    [InlineData("too far behind a wall", "A..#....B", "Couldn't find a close node to the end point")]
    [InlineData("behind another tag", "A..2..B", "Searched whole area but could not find target")]
    [InlineData("walled in by another tag", "A2...B", "No open points, the start node didn't open any nodes")]
    public void FailuresTellWhy(string what, string picture, string reason)
    {
        using var world = new DrawnWorld(picture);
        using LogCapture log = Log.Capture();

        ABPath path = world.Find(OnOpenGround(world.Request('A', 'B')));

        Assert.Equal((what, true, reason), (what, path.error, path.errorLog));
        Assert.Contains(reason, log.Problems);
    }

    [Fact]
    public void APartialPathLeadsAsNearAsOneCanGet()
    {
        // Tag 2 bars the whole column. C is two cells from B, while the cells above and below C
        // are about 2.24 away, so C alone is nearest.
        using var world = new DrawnWorld("""
            .....2.
            A...C2B
            .....2.
            """);
        ABPath path = OnOpenGround(world.Request('A', 'B'));
        path.calculatePartial = true;

        world.Find(path);

        Assert.Equal(PathCompleteState.Partial, path.CompleteState);
        Assert.Same(world.Node('C'), path.path[^1]);
    }

    [Fact]
    public void AStartThatIsTheTargetNeedsNoSearch()
    {
        using var world = new DrawnWorld("A..");

        ABPath path = world.Find(world.Request('A', 'A'));

        Assert.Equal([world.Node('A')], path.path);
        Assert.Equal(0, path.searchedNodes);
    }

    [Fact]
    public void TagPenaltiesMakeDetoursWorthwhile()
    {
        using var world = new DrawnWorld("""
            ...
            A3B
            """);
        ABPath direct = world.Find(world.Request('A', 'B'));
        ABPath detour = world.Request('A', 'B');
        detour.tagPenalties = new int[32];
        // The array is indexed by tag. Tag 3 stays enabled, but its cell now costs 1000 more,
        // which outweighs the longer way of two diagonal steps over the upper row.
        detour.tagPenalties[3] = 1000;

        Assert.Equal(3u, direct.path[1].Tag);
        Assert.Equal(0u, world.Find(detour).path[1].Tag);
    }

    [Fact]
    public void ReusedIdsDontMixSearches()
    {
        using var world = new DrawnWorld("""
            A.#.B
            ..#..
            .....
            """);
        int cells = world.Find(world.Request('A', 'B')).path.Count;
        using LogCapture log = Log.Capture();
        // Ids run from 1 to 65,535 and then start at 1 again. The first path had id 1 and these
        // 65,534 calls use up the rest, so the next request gets 1. What the first search left
        // behind under that id must not count for the second.
        for (int i = 1; i < ushort.MaxValue; i++)
            world.World.GetNextPathID();

        // The same id as the first path's, on the same handler.
        ABPath again = world.Find(world.Request('A', 'B'));

        Assert.Equal(1, again.pathID);
        Assert.Equal(cells, again.path.Count);
    }

    [Fact]
    public void VeryLongWaysKeepOnlyTheirEnd()
    {
        string open = new('.', 40), left = "." + new string('#', 39), right = new string('#', 39) + ".";
        // The gaps in the walls change sides, so the way snakes to and fro. A's row and 29 of the
        // open rows are walked nearly from end to end, some 1,200 cells, which is more than the
        // path keeps.
        string[] turns = [.. Enumerable.Range(0, 60).Select(row => (row % 4) switch { 1 => right, 3 => left, _ => open })];
        using var world = new DrawnWorld(string.Join('\n', ["A" + open[1..], right, .. turns, "B" + open[1..]]));
        using LogCapture log = Log.Capture();

        ABPath path = world.Find(world.Request('A', 'B'));

        Assert.Equal((1025, world.Node('B')), (path.path.Count, path.path[^1]));
        Assert.StartsWith("Inifinity loop?", Assert.Single(log.Problems));
    }

    [Fact]
    public void SeveralGridsAreSearchedEachForItself()
    {
        // With no threads and a time budget too large to run out, one Update finishes a search,
        // and the local Find relies on that.
        var world = new NiceAstarPath { threadCount = ThreadCount.None, maxFrameTime = 1e9f };
        world.Awake(null);
        world.graphs =
        [
            new GridGraph { active = world, unclampedSize = new(5, 5), center = new(0, 2, 0) },
            new GridGraph { active = world, unclampedSize = new(20, 20), center = new(0, 0.5f, 0) },
        ];
        world.Scan();
        var seeker = new NiceSeeker(world);
        Path Find(int graphMask, int length)
        {
            Path path = seeker.StartPath(new Vector3(-1, 0, 0), new Vector3(length, 0, 0), graphMask: graphMask);
            world.Update();
            return path;
        }

        Assert.Equal((4, 0u), (Find(1, 2).path.Count, Find(1, 2).path[0].GraphIndex));
        Assert.Equal((11, 1u), (Find(2, 8).path.Count, Find(2, 8).path[0].GraphIndex));
        Assert.Equal(4, Find(1, 2).path.Count);

        // The large grid lies 0.5 above the origin and the small one 2, so the nearest node is in
        // the large one. With priorities, the first grid that has a node within 3 units wins,
        // which is the small one.
        Assert.Equal(1u, world.GetNearest(Vector3.Zero).node?.GraphIndex);
        (world.prioritizeGraphs, world.prioritizeGraphsLimit) = (true, 3);
        Assert.Equal(0u, world.GetNearest(Vector3.Zero).node?.GraphIndex);
    }

    [Theory]
    [InlineData(500u, "*A....B*")]
    [InlineData(9000u, "*A****B*")]
    public void AnExtraLinkIsTakenWhereItIsCheaper(uint cost, string drawn)
    {
        using var world = new DrawnWorld(".A....B.");
        world.World.heuristic = Heuristic.None;
        world.Node('A').AddConnection(world.Node('B'), 1);
        // Adding the same link again replaces its cost. Had the cost of 1 remained, the link would
        // be taken in the case of 9000 too.
        world.Node('A').AddConnection(world.Node('B'), cost);
        Vector3 left = world['A'] - Vector3.Right, right = world['B'] + Vector3.Right;

        Assert.Equal(drawn, world.Draw(world.Find(ABPath.Construct(left, right, world.World, null))));
        // The link leads only from A to B, so the way back goes cell by cell at either cost.
        Assert.Equal("*A****B*", world.Draw(world.Find(ABPath.Construct(right, left, world.World, null))));
    }

    /// <summary>Without a heuristic a search finds the cheapest way, however often it must reprice what it has reached.</summary>
    [Fact]
    public void WaysOverRandomLinksCostWhatTheCheapestDoes()
    {
        var random = new Random(1);
        for (int round = 0; round < 50; round++)
        {
            using var world = new DrawnWorld("A.......\n..~~~...\n...~~~..\n.......B");
            world.World.heuristic = Heuristic.None;
            GridNode[] nodes = world.Grid.nodes;
            GridNode Any() => nodes[random.Next(nodes.Length)];
            for (int link = 0; link < 25; link++)
                Any().AddConnection(Any(), (uint)random.Next(1500, 7000));
            // A step costs the penalty of the cell entered plus the cheapest connection, be it a
            // grid neighbour or an extra link. Min throws on an empty sequence, so a path that
            // jumps between unconnected cells fails the test.
            long Step(GridNode from, GridNode to) => to.Penalty + Enumerable.Range(0, 8)
                .Where(direction => world.Grid.GetNeighbourAlongDirection(from, direction) == to)
                .Select(direction => (long)world.Grid.neighbourCosts[direction])
                .Concat(from.ExtraLinks.ToArray().Where(link => link.Node == to).Select(link => (long)link.Cost))
                .Min();
            Dictionary<GridNode, long> cheapest = [];
            PriorityQueue<GridNode, long> open = new([(world.Node('A'), 0)]);
            while (open.TryDequeue(out GridNode? node, out long cost))
            {
                // A cell may be queued several times. Its cheapest entry comes out first and
                // TryAdd turns down the later ones, which holds because no step has a negative
                // cost.
                if (cheapest.TryAdd(node, cost))
                    node.GetConnections(next => open.Enqueue((GridNode)next, cost + Step(node, (GridNode)next)));
            }

            GridNode[] way = [.. world.Find(world.Request('A', 'B')).path.Cast<GridNode>()];

            Assert.Equal(cheapest[world.Node('B')], way.Zip(way.Skip(1), Step).Sum());
        }
    }

    [Fact]
    public void AnExtraLinkJoinsTwoGridsAndNullSlotsAreSkipped()
    {
        using var drawn = new DrawnWorld("...");
        NiceAstarPath world = drawn.World;
        GridGraph near = drawn.Grid, far = new() { active = world, unclampedSize = new(2, 1), center = new(50, 0, 0) };
        world.graphs = [null, near, far];
        var reports = new List<string>();
        world.ScanLoop(progress => reports.Add(progress.description));
        Assert.Contains("Skipping graph 1 of 3 because it is null", reports);

        // A link is one-way, so joining the grids takes two. They are laid before the graph update
        // and must still hold after it.
        near.nodes[2].AddConnection(far.nodes[0], 49_000);
        far.nodes[0].AddConnection(near.nodes[2], 49_000);
        world.UpdateGraphs(new BoundingBox(Vector3.Zero, Vector3.One));
        world.FlushGraphUpdates();

        Assert.Equal([.. near.nodes, .. far.nodes], drawn.Find(ABPath.Construct(new(-1, 0, 0), new(50.5f, 0, 0), world, null)).path);
        far.nodes[0].Destroy();
        Assert.False(near.nodes[2].ContainsConnection(far.nodes[0]));
    }

    private static ABPath OnOpenGround(ABPath path)
    {
        // Bit 0 admits tag 0 alone, so cells of other tags act as walls for this path, though the
        // map still counts them as walkable.
        path.enabledTags = 1;
        return path;
    }
}
