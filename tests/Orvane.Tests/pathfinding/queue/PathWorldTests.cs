/*
 * Checks a world from its first request to its end: the number of search threads, the order and
 * timing of answers, errors, shutdown and misuse. StartPath only queues a path. Without threads,
 * Update does the searching, and with threads they search on their own, but the callbacks still
 * wait for Update on the caller's side. Several tests therefore count updates, or set the frame
 * time to 0 to cut a search into slices. Tests that log problems capture the log.
 */
using ContentTool.Graphs;
using Engine;

namespace Orvane.Tests.PathFinding;

/// <summary>The life of a path-finding world: who gets paths when, and what ends a search.</summary>
public class PathWorldTests
{
    /// <summary>
    /// The wall in the third column reaches down to the last row, so each way from left to right
    /// goes through the top row.
    /// </summary>
    private const string Field = """
        ......
        A.#..B
        ..#...
        C.#..D
        """;

    /// <summary>
    /// One processor or 512 MB means no threads, and 1024 MB allows two at most. With enough
    /// memory, low load takes half the processors but no more than 6 (16 gives 6, not 8), and high
    /// load takes them all. A memory size of 0 is treated like a small one, not like none.
    /// </summary>
    [Theory]
    [InlineData(1, 4096, 0, 0)]
    [InlineData(8, 512, 0, 0)]
    [InlineData(2, 2048, 1, 2)]
    [InlineData(8, 1024, 2, 2)]
    [InlineData(8, 4096, 4, 8)]
    [InlineData(16, 8192, 6, 16)]
    [InlineData(4, 0, 2, 2)]
    public void ThreadsFollowFromTheMachine(int processors, long megabytes, int low, int high)
    {
        using LogCapture log = Log.Capture();

        Assert.Equal(low, NiceAstarPath.CalculateThreadCount(ThreadCount.AutomaticLowLoad, processors, megabytes));
        Assert.Equal(high, NiceAstarPath.CalculateThreadCount(ThreadCount.AutomaticHighLoad, processors, megabytes));
        // A number that was chosen outright is kept, even on a single processor.
        Assert.Equal(3, NiceAstarPath.CalculateThreadCount(ThreadCount.Three, processors, megabytes));
    }

    [Fact]
    public void WithoutThreadsEveryPathComesBackInTheNextUpdateInAFixedOrder()
    {
        using var world = new DrawnWorld(Field);
        var order = new List<string>();
        foreach (string way in new[] { "AB", "CD", "AD", "CB" })
            world.World.StartPath(world.Request(way[0], way[1], _ => order.Add(way)));

        world.World.Update();
        // The argument false asks for the paths that a time limit may have held back in the
        // update.
        world.World.ReturnPaths(false);

        // Paths finished in the same frame come back with the last request first. The order is
        // fixed, so callers get the same one in each run.
        Assert.Equal(["CB", "AD", "CD", "AB"], order);
    }

    [Fact]
    public void NothingIsSearchedBeforeTheFirstUpdate()
    {
        var world = new NiceAstarPath { threadCount = ThreadCount.Two };
        world.Awake(GraphWriter.Write("..."));
        ABPath path = ABPath.Construct(new(-1, 0, 0), new(1, 0, 0), world, null);

        world.StartPath(path);
        // The pause gives the threads time to take the path, if they could. It must still be in
        // the queue afterwards.
        Thread.Sleep(20);
        Assert.Equal(PathState.PathQueue, path.state);

        world.Update();
        world.WaitForPath(path);
        Assert.Equal(PathState.Returned, path.state);
        // This world is made by hand and not by a DrawnWorld, so its threads have to be ended
        // here.
        world.OnApplicationQuit();
    }

    [Fact]
    public void SlowCallbacksAreSpreadOverFramesTheOldestFirst()
    {
        using var world = new DrawnWorld(Field);
        var order = new List<int>();
        void Request(int number) => world.World.StartPath(world.Request('A', 'B', _ =>
        {
            order.Add(number);
            Thread.Sleep(1);
        }));
        // Paths of one frame come back last first, so asking from 9 down to 0 makes them arrive as
        // 0, 1, 2 and so on.
        for (int number = 9; number >= 0; number--)
            Request(number);

        world.World.Update();
        // All ten may be found by now, but the sleeping callbacks use up the frame's time after
        // six.
        Assert.Equal([0, 1, 2, 3, 4, 5], order);
        // Number 10 is requested while 6 to 9 still wait, and must not overtake them.
        Request(10);
        world.World.Update();

        Assert.Equal([0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10], order);
    }

    [Fact]
    public void ALongSearchTakesSeveralFrames()
    {
        string open = new('.', 50);
        // B is fenced in by tag 2, but lies in the same region as A, since tags don't divide
        // regions. With only tag 0 allowed, the search can't know that B is out of reach until it
        // has seen the 2,750 open cells (53 rows of 52, less B and its five fence cells).
        string[] rows = [.. Enumerable.Repeat(open + "..", 50), open + "22", open + "2B", "A" + open[1..] + "22"];
        using var world = new DrawnWorld(string.Join('\n', rows), frameTime: 0);
        using LogCapture log = Log.Capture();
        ABPath path = world.Request('A', 'B');
        path.enabledTags = 1;
        // The claim keeps the path from being reused when it comes back, so its state and counts
        // can still be read at the end.
        path.Claim(this);

        world.World.StartPath(path);
        world.World.Update();
        // Even with no time at all a slice covers some 500 nodes, because the clock is read only
        // now and then. At that rate the 20 frames below are more than enough.
        Assert.Equal((PathState.Processing, 502 + 1), (path.state, path.searchedNodes));
        for (int frame = 0; frame < 20; frame++)
            world.World.Update();

        Assert.Equal(PathState.Returned, path.state);
        Assert.True(path.searchedNodes > 2_500);
    }

    [Fact]
    public void AfterIdleFramesTheSearchHasItsWholeBudget()
    {
        // The budget of the first, idle frame is long over when the paths come.
        using var world = new DrawnWorld(Field, frameTime: 0);
        world.World.maxFrameTime = 1e9f;
        int found = 0;
        for (int i = 0; i < 3; i++)
            world.World.StartPath(world.Request('A', 'B', _ => found++));

        world.World.Update();

        Assert.Equal(3, found);
    }

    [Theory]
    [InlineData(ThreadCount.None)]
    [InlineData(ThreadCount.Two)]
    public void AfterAnErrorInASearchNobodyWaitsForEver(ThreadCount threads)
    {
        using var world = new DrawnWorld(Field, threads);
        // The fault is thrown where a search begins, outside the search of the path itself, and
        // closes the queue for good.
        world.World.OnPathPreSearch = _ => throw new InvalidOperationException("a fault");
        using LogCapture log = Log.Capture();
        int failed = 0;
        ABPath[] paths = [.. Enumerable.Range(0, 8).Select(_ => world.Request('A', 'B', path => failed += path.error ? 1 : 0))];

        foreach (ABPath path in paths)
            world.World.StartPath(path);
        world.World.WaitForPath(paths[^1]);
        world.World.BlockUntilPathQueueBlocked();
        world.World.Update();

        // With threads the queue may close while the loop above is still adding paths. A path
        // refused then stays in state Created and gets no callback, so both groups together must
        // account for all eight.
        Assert.Equal(paths.Length, failed + paths.Count(path => path.state == PathState.Created));
        ABPath late = world.Request('A', 'B');
        world.World.StartPath(late);
        Assert.Equal("No new paths are accepted", late.errorLog);
    }

    [Fact]
    public void WorldsEndWhateverTheirState()
    {
        new NiceAstarPath().OnApplicationQuit();

        using var world = new DrawnWorld(Field, ThreadCount.Two);
        ABPath waiting = world.Request('A', 'B', path => Assert.True(path.error));
        // The interruption keeps the threads from taking the path before the world is loaded anew.
        world.World.InterruptPathfinding();
        world.World.StartPath(waiting);
        world.World.Awake(GraphWriter.Write("E.F"));
        world.World.Update();
        // Loading again hands the waiting path back with an error instead of losing it, and starts
        // two new threads.
        Assert.Equal((PathState.Returned, 2), (waiting.state, world.World.NumParallelThreads));

        world.World.OnApplicationQuit();
        // Ending a world twice must do no harm.
        world.World.OnApplicationQuit();
        Assert.Equal(0, world.World.NumParallelThreads);
    }

    [Fact]
    public void MisuseIsToldAtOnce()
    {
        using var world = new DrawnWorld(Field);
        using LogCapture log = Log.Capture();
        ABPath path = world.Request('A', 'B');
        Assert.Throws<InvalidOperationException>(() => world.World.WaitForPath(path));
        world.World.StartPath(path);
        Assert.Throws<InvalidOperationException>(() => world.World.StartPath(path));

        var empty = new NiceAstarPath();
        // Without graphs the request fails inside StartPath, and the update after it must not call
        // back either.
        ABPath lost = ABPath.Construct(default, default, empty, _ => Assert.Fail("nobody is called back"));
        empty.StartPath(lost);
        empty.Update();
        Assert.Equal("There are no graphs in the scene", lost.errorLog);
    }

    /// <summary>Threads read the graphs without locks. So whatever changes them must find every search at rest.</summary>
    [Fact]
    public void GraphsChangeOnlyWhileNobodySearches()
    {
        for (int round = 0; round < 15; round++)
        {
            using var world = new DrawnWorld(Field, ThreadCount.Four);
            int searching = 0, disturbed = 0, returned = 0, changes = 0;
            // The search threads change this counter, hence the interlocked calls. The other
            // counters change in callbacks and work items that the world runs between searches.
            world.World.OnPathPreSearch = _ => Interlocked.Increment(ref searching);
            world.World.OnPathPostSearch = _ => Interlocked.Decrement(ref searching);
            void Look()
            {
                changes++;
                // Adds the searches under way at this moment. A sum of 0 at the end means that no
                // change met a search.
                disturbed += Volatile.Read(ref searching);
            }
            var random = new Random(round);
            const int requests = 400;
            for (int i = 0; i < requests; i++)
            {
                world.World.StartPath(world.Request('A', "BCD"[i % 3], _ => returned++), i % 7 == 0);
                // The item looks once when it begins and then goes on for a random number of
                // updates, so searches are held up for varying times.
                if (i % 10 == 0)
                    world.World.AddWorkItem(new(Look, force => force || random.Next(2) == 0));
                if (i % 15 == 0)
                    world.World.RegisterSafeUpdate(Look);
                if (i % 20 == 0)
                    world.World.UpdateGraphs(new GraphUpdateObject(new(world['D'], Vector3.One)) { modifyTag = true, updatePhysics = false });
                if (i % 5 == 0)
                    world.World.Update();
            }
            // On a busy machine the threads may have to wait for a processor.
            long patience = Environment.TickCount64 + 30_000;
            // The 67 changes are the 40 work items (each tenth of 400 requests) and the 27 safe
            // updates (each fifteenth, from 0 to 390). Graph updates don't call Look and aren't
            // counted.
            while ((returned < requests || changes < 67) && Environment.TickCount64 < patience)
            {
                world.World.Update();
                Thread.Yield();
            }

            Assert.Equal((requests, 0), (returned, disturbed));
            Assert.True(changes >= 67, $"{changes} changes");
        }
    }
}
