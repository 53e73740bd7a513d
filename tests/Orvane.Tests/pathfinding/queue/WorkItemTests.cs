/*
 * Checks the jobs that change graphs between searches: work items, and graph updates that are
 * collected into batches. Both are queued first and then run inside World.Update, or at once when
 * flushed, and paths wait until they are done. The shared world has no search threads, so tests
 * can count updates exactly. Those that need a flood fill on its own thread make a second world
 * and wait for it with a limit.
 */
using ContentTool.Graphs;
using Engine;

namespace Orvane.Tests.PathFinding;

public sealed class WorkItemTests : IDisposable
{
    private readonly DrawnWorld drawn = new("""
        A....
        .....
        ....B
        """);

    private NiceAstarPath World => drawn.World;

    public void Dispose() => drawn.Dispose();

    [Fact]
    public void AnItemBeginsOnceAndHoldsSearchesUpUntilItIsDone()
    {
        int begun = 0, updated = 0, found = 0;
        // The first function runs once, and the second runs in each update until it returns true,
        // here at the third call. The path is then found in that same update.
        World.AddWorkItem(new(() => begun++, _ => ++updated == 3));
        World.StartPath(drawn.Request('A', 'B', _ => found++));

        World.Update();
        World.Update();
        Assert.Equal((1, 2, 0), (begun, updated, found));
        World.Update();

        Assert.Equal((1, 3, 1), (begun, updated, found));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnItemThatFailsIsDroppedAndSearchesGoOn(bool inItsBeginning)
    {
        int others = 0, found = 0;
        static bool Fail() => throw new InvalidOperationException("a fault");
        World.AddWorkItem(inItsBeginning ? new(() => Fail(), null) : new(_ => Fail()));
        World.AddWorkItem(new(() => others++, null));
        World.StartPath(drawn.Request('A', 'B', _ => found++));

        // The fault reaches whoever calls Update. The item must be off the queue by then, or the
        // second update would fail again and block the item and the path behind it.
        Assert.Throws<InvalidOperationException>(World.Update);
        World.Update();

        Assert.Equal((1, 1), (others, found));
    }

    [Fact]
    public void ItemsMustNotWaitForOneAnother()
    {
        // Flushing from inside an item would wait for the very item that is running, so it is
        // refused.
        World.AddWorkItem(new(() => World.FlushWorkItems(), null));

        Assert.Throws<InvalidOperationException>(World.Update);
        // Here the error arises during a search, where the world logs it, and Searching turns the
        // log entry back into an exception.
        Assert.Throws<InvalidOperationException>(() => Searching(World.QueueWorkItemFloodFill));
    }

    /// <summary>
    /// Without threads a single update does everything. With a thread the flood fill runs beside
    /// the frame, so its batch is finished in the second frame at the earliest.
    /// </summary>
    [Theory]
    [InlineData(ThreadCount.None, 1)]
    [InlineData(ThreadCount.One, 2)]
    public void UpdatesOfAFrameAreMadeTogetherWithOneFloodFillAtTheEnd(ThreadCount threads, int leastFrames)
    {
        using var world = new DrawnWorld("""
            .....
            ..C..
            .....
            """, threads);
        int batches = 0, frames = 0;
        world.World.OnGraphsUpdated = _ => batches++;
        foreach (char column in "123")
        {
            // The characters give z offsets of -1, 0 and 1, so the three updates together close
            // the middle column. Only the first asks for a flood fill, which must still see all
            // three changes.
            Vector3 position = world['C'] + new Vector3(0, 0, column - '2');
            world.World.UpdateGraphs(new GraphUpdateObject(new(position, Vector3.One * 0.4f))
            {
                modifyWalkability = true,
                requiresFloodFill = column == '1',
            });
        }

        for (; batches == 0 && frames < 10_000; frames++)
        {
            world.World.Update();
            // The pause grows with each frame, which gives a slow thread more time without using
            // up the 100 frames.
            Thread.Sleep(frames);
        }

        Assert.Equal(1, batches);
        Assert.InRange(frames, leastFrames, 100);
        // The closed column divides the grid, so the lowest row reads region 1, wall, region 2.
        Assert.Equal([1, 1, 0, 2, 2], world.Grid.nodes[..5].Select(node => (int)node.Area));
        world.World.Update();
        // One more update must not report the same batch again.
        Assert.Equal(1, batches);
    }

    [Fact]
    public void FlushingMakesUpdatesAtOnce()
    {
        var update = new GraphUpdateObject(new(drawn['B'], Vector3.One)) { modifyTag = true, setTag = 2, updatePhysics = false };

        World.UpdateGraphs(update);
        Assert.True(World.IsAnyGraphUpdatesQueued);
        World.FlushGraphUpdates();

        Assert.Equal(2u, drawn.Node('B').Tag);
    }

    /// <summary>A flood fill on its thread takes more than a frame, so the next batch is always waiting.</summary>
    [Fact]
    public void PathsArriveThoughEveryFrameBringsAnUpdate()
    {
        using var world = new DrawnWorld("A.B.C", ThreadCount.Two);
        int found = 0;
        long deadline = Environment.TickCount64 + 30_000;

        for (int frame = 0; found == 0 && Environment.TickCount64 < deadline; frame++)
        {
            // The update is queued before the path in the first frame, and a new one follows in
            // each later frame. The path must get its turn between two batches.
            world.World.UpdateGraphs(new GraphUpdateObject(new(world['C'], Vector3.One * 0.4f)) { addPenalty = 1 });
            if (frame == 0)
                world.World.StartPath(world.Request('A', 'B', _ => found++));
            world.World.Update();
            Thread.Sleep(1);
        }

        Assert.Equal(1, found);
    }

    [Fact]
    public void UpdatesThatWaitDoNotReachTheNextLevel()
    {
        // The box covers the whole level, so if the update outlived the loading, it would tag the
        // new nodes.
        World.UpdateGraphs(new GraphUpdateObject(new(Vector3.Zero, Vector3.One * 9)) { modifyTag = true, setTag = 2 });

        World.Awake(GraphWriter.Write("..."));
        World.Update();

        Assert.All(drawn.Grid.nodes, node => Assert.Equal(0u, node.Tag));
    }

    /// <summary>Runs something while a receiver isn't parked.</summary>
    private void Searching(Action action)
    {
        // This callback runs while the receiver is at work on a path, which is the state the
        // action is to be tried in.
        World.OnPathPreSearch = _ => action();
        ABPath path = drawn.Request('A', 'B');
        using LogCapture log = Log.Capture();
        World.StartPath(path);
        World.Update();
        World.Update();
        if (log.Problems.Any(text => text.Contains("outside a WorkItem")))
            throw new InvalidOperationException();
    }
}
