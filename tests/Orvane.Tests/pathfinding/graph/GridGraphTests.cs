/*
 * Checks the grid graph by drawing small worlds as text, asking the graph about them and comparing
 * exact nodes, points and region numbers. A picture is centred on the origin with cells of size 1.
 * Its first row has the highest z, while nodes are numbered from the lowest row, x first, so the
 * last row of a picture holds nodes 0 and up. In a picture '#' is a wall, a digit is a tag and a
 * letter names a free place. Two tests build a graph by hand instead, for sizes that no picture
 * could show.
 */
using Engine;

namespace Orvane.Tests.PathFinding;

public class GridGraphTests
{
    /// <summary>
    /// The cell grows when a side would need more than 1024 cells: 2048 at a cell of 1 becomes 1024
    /// cells of 2, and the other side follows with 100 / 2 = 50. A part of a cell is dropped, so 10
    /// / 3 gives 3. The case 0.9f / 0.1f lies just under 9 before rounding, yet must give 9 and not
    /// 8. A negative size counts by its amount, and a side shorter than a cell still gets one.
    /// </summary>
    [Theory]
    [InlineData(2048, 100, 1, 2, 1024, 50)]
    [InlineData(10, 10, 3, 3, 3, 3)]
    [InlineData(10, 10, 2.5f, 2.5f, 4, 4)]
    [InlineData(0.3f, 0.9f, 0.1f, 0.1f, 3, 9)]
    [InlineData(-5, 0.5f, 1, 1, 5, 1)]
    public void WholeCellsFillTheWantedSize(float x, float z, float wanted, float cell, int width, int depth)
    {
        var grid = new GridGraph { unclampedSize = new(x, z), nodeSize = wanted };

        grid.GenerateMatrix();

        Assert.Equal((cell, width, depth), (grid.nodeSize, grid.width, grid.depth));
    }

    [Fact]
    public void PlacesAreRoundedToThousandthsTiesToEven()
    {
        // In thousandths these are 1.5 and -2.5, both exact ties, which go to the even neighbours
        // 2 and -2.
        var place = (Int3)new Vector3(0.0015f, -0.0025f, 1);

        Assert.Equal(new Int3(2, -2, 1000), place);
        // The expected values are written as products because the way back multiplies by 0.001f,
        // and the comparison is exact.
        Assert.Equal(new Vector3(2 * 0.001f, -2 * 0.001f, 1000 * 0.001f), (Vector3)place);
    }

    /// <summary>
    /// In the two diagonal cases only the order of the steps decides. In ".B\nA#" going along x
    /// first enters the wall at the lower right. In "A#\n.B" x rises while z falls, and going along
    /// z first passes through the free cell at the lower left.
    /// </summary>
    [Theory]
    [InlineData("free", "A..B", false)]
    [InlineData("a wall", "A.#B", true)]
    [InlineData("a tag that units can't enter", "A2.B", true)]
    [InlineData("itself", "AB", false)]
    [InlineData("a start inside a wall", "#A\n.B", false)]
    [InlineData("a diagonal goes along x first", ".B\nA#", true)]
    [InlineData("where signs differ it goes along z first", "A#\n.B", false)]
    public void StraightWaysAreBlockedByWhatBlocksPaths(string what, string picture, bool blocked)
    {
        using var world = new DrawnWorld(picture);

        Assert.Equal((what, blocked), (what, world.Grid.Linecast(world['A'], world['B'])));
    }

    [Fact]
    public void ABlockedLineTellsTheEdgeAndAMissOfTheGridIsFree()
    {
        using var world = new DrawnWorld("""
            .....
            A..#B
            """);
        GridGraph grid = world.Grid;
        var trace = new List<GraphNode>();

        // The line starts 9 units to the left of A, outside the grid, so the trace begins with the
        // first cell that it enters. It ends with node 2, the last free one, and the hit point is
        // the edge that node 2 shares with the wall, at x = 0.5.
        Assert.True(grid.Linecast(world['A'] - new Vector3(9, 0, 0), world['B'], null, out GraphHitInfo hit, trace));
        Assert.Equal((grid.nodes[2], new Vector3(0.5f, 0, -0.5f)), (hit.node, hit.point));
        Assert.Equal(grid.nodes[..3], trace);

        // At z = 5 the line passes the grid, which ends at z = 1, without touching it.
        Assert.False(grid.Linecast(new(-9, 0, 5), new(9, 0, 5)));
        // A line that begins in a wall is blocked at once, and the hit names the wall's own node.
        Assert.True(grid.Linecast(new(1, 0, -0.5f), world['A'], null, out hit));
        Assert.Same(grid.nodes[3], hit.node);
    }

    [Fact]
    public void StandingNeedsFreeGroundOfAnAllowedTagAtHeightZero()
    {
        using var world = new DrawnWorld("A2#");
        GridGraph grid = world.Grid;
        // The tags are a bit mask: 1 allows tag 0 and 4 allows tag 2. A mask of -1 allows every
        // tag, but a wall stays closed.
        bool CanStand(float x, int tags) => grid.PointOnGraphIsWalkable(new(x, 0, 0), tags);

        Assert.Equal((true, false, true, false), (CanStand(-1, 1), CanStand(0, 1), CanStand(0, 4), CanStand(1, -1)));
        // The three cells reach from -1.5 to 1.5, so -1.6 is just off the graph.
        Assert.False(CanStand(-1.6f, 1));
        // Node positions count in thousandths, so a node raised by only 0.001 no longer carries a
        // point at height zero.
        grid.nodes[0].position = new(-1000, 1, 0);
        Assert.False(CanStand(-1, 1));
    }

    [Fact]
    public void TheNearestNodeMeetsTheConstraintWithinItsDistance()
    {
        using var world = new DrawnWorld("A.########..B");
        var near = new NNConstraint();
        // The constraint is shared by the calls, so changing it below changes the later answers.
        NNInfo At(float x) => world.World.GetNearest(new(x, 0, 0), near);

        // The free cell round x = -5 ends at -4.5, and that edge, not the centre, is the clamped
        // position. From -3 it is near enough. From -1 it is 3.5 away, and nothing is found until
        // the distance limit is turned off.
        Assert.Equal((world.Grid.nodes[1], new Vector3(-4.5f, 0, 0)), (At(-3).node, At(-3).clampedPosition));
        Assert.Null(At(-1).node);
        near.constrainDistance = false;
        Assert.Same(world.Grid.nodes[1], At(-1).node);
        Assert.Same(world.Node('B'), At(50).node);
        Assert.Equal(6.5f, At(50).clampedPosition.X);
    }

    [Fact]
    public void TagsChangeOnlyUnderTheBoxAndBackAgain()
    {
        using var world = new DrawnWorld("""
            ...
            .A.
            ...
            """);
        int[] Tags() => [.. world.Grid.nodes.Select(node => (int)node.Tag)];
        GraphUpdateObject Change(int tag) => new(new(world['A'], new(0.5f, 0.5f, 0.5f)))
        {
            updatePhysics = false,
            modifyTag = true,
            setTag = tag,
        };
        // The links are copied before the first update, so that the end can show that changing
        // tags left them alone.
        ushort[] links = [.. world.Grid.nodes.Select(node => node.gridFlags)];

        world.Grid.UpdateArea(Change(2));
        Assert.Equal([0, 0, 0, 0, 2, 0, 0, 0, 0], Tags());
        world.Grid.UpdateArea(Change(0));

        Assert.All(Tags(), tag => Assert.Equal(0, tag));
        Assert.Equal(links, world.Grid.nodes.Select(node => node.gridFlags));
    }

    [Fact]
    public void AWallThatIsBuiltCutsLinksAndCanBeTakenBack()
    {
        using var world = new DrawnWorld("""
            A.B
            ...
            """);
        // The box covers the middle column in both rows, but the triangle begins at z = 0 and
        // points towards higher z. So only node 4, at z = 0.5, is closed, while node 1 below it
        // stays open. Tracking is on for the revert further down.
        var wall = new GraphUpdateObject(new(Vector3.Zero, new(0.4f, 1, 2)))
        {
            modifyWalkability = true,
            trackChangedNodes = true,
            shape = new(new(-1, 0, 0), new(1, 0, 0), new(0, 0, 2)),
        };

        world.Grid.UpdateArea(wall);
        Assert.Equal([true, true, true, true, false, true], world.Grid.nodes.Select(node => node.Walkable));
        Assert.True(world.Grid.Linecast(world['A'], world['B']));
        wall.RevertFromBackup();

        Assert.False(world.Grid.Linecast(world['A'], world['B']));
    }

    [Fact]
    public void RegionsAreNumberedInTheOrderOfTheirFirstNodes()
    {
        using var world = new DrawnWorld("A#B#C");
        string Areas() => string.Concat(world.Grid.nodes.Select(node => $"{node.Area} "));

        // Walls get area 0, and free regions count from 1.
        world.World.FloodFill();
        Assert.Equal("1 0 2 0 3 ", Areas());
        // Filling from a single node gives its region a fresh number, 4 after 1 to 3, and leaves
        // the others as they are.
        world.World.FloodFill(world.Node('A'));
        Assert.Equal("4 0 2 0 3 ", Areas());
        using LogCapture log = Log.Capture();
        // A number above the largest area index is reported as one problem. The full fill after it
        // starts again from 1.
        world.World.FloodFill(world.Node('A'), GraphNode.MaxAreaIndex + 1);
        Assert.Single(log.Problems);
        world.World.FloodFill();
        Assert.Equal("1 0 2 0 3 ", Areas());
    }

    [Theory]
    [InlineData(0, "Too many areas", true)]
    [InlineData(2, "", false)]
    public void WhenNumbersRunOutSmallRegionsShareTheLastOne(int minAreaSize, string problem, bool isShared)
    {
        var world = new NiceAstarPath { threadCount = ThreadCount.None, minAreaSize = minAreaSize };
        world.Awake(null);
        var grid = new GridGraph { active = world, unclampedSize = new(1024, 260), neighbours = NumNeighbours.Four };
        world.graphs = [grid];
        world.Scan();
        // Each free cell is a region of its own, but for a larger one in the last corner.
        foreach (GridNode node in grid.nodes)
            node.Walkable = (node.nodeInGridIndex / grid.width + node.nodeInGridIndex) % 2 == 0;
        // Opening the second last cell joins four cells: itself, the corner, the cell to its left
        // and the one in the row before. The other 133,117 free cells stay alone, as four
        // neighbours mean no diagonal links.
        GridNode corner = grid.nodes[^1], beside = grid.nodes[^2];
        corner.Walkable = beside.Walkable = true;
        // Links depend on both cells being walkable, so they are made only after the last cell has
        // been set.
        foreach (GridNode node in grid.nodes)
            grid.CalculateConnections(node);

        using LogCapture log = Log.Capture();
        world.FloodFill();

        Assert.StartsWith(problem, string.Concat(log.Problems));
        Assert.Equal(problem.Length > 0 ? 1 : 0, log.Problems.Count());
        Assert.Equal(corner.Area, beside.Area);
        // The larger region lies within the last two rows, so those are left out. Its number found
        // anywhere before them means that it is shared.
        Assert.Equal(isShared, grid.nodes[..^(2 * grid.width)].Any(node => node.Area == corner.Area));
    }

    [Fact]
    public void ScansReportTheirProgressAndUseNumbersAgain()
    {
        using var world = new DrawnWorld("A#B");
        var reports = new List<float>();

        world.World.ScanLoop(progress => reports.Add(MathF.Round(progress.progress, 3)));

        Assert.Equal([0.05f, 0.1f, 0.67f, 0.8f, 0.9f, 0.95f], reports);
        // Node indices are sorted because they may be handed out again in another order. What
        // counts is that they are 1 to 3 and don't go on from 4.
        Assert.Equal([1, 2, 3], world.Grid.nodes.Select(node => node.NodeIndex).Order());
        // The drawn wall does not outlast a new scan, so the three cells become one walkable
        // region.
        Assert.All(world.Grid.nodes, node => Assert.Equal((true, 1u), (node.Walkable, node.Area)));
    }
}
