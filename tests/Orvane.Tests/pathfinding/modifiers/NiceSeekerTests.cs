/*
 * Checks how a seeker handles one unit's requests: a new one cancels the old one, modifiers run on
 * the found path, and then the callbacks get it. The world has no search threads, so a request is
 * searched and handed back inside World.Update, and nothing comes back before that call. xUnit
 * makes a new instance for each test, so each has its own world and seeker. The class belongs to a
 * collection because one test starts the static Game, and classes in the same collection don't run
 * side by side.
 */
using Engine;

namespace Orvane.Tests.PathFinding;

[Collection(nameof(Kernel.SharedState))]
public sealed class NiceSeekerTests : IDisposable
{
    private readonly DrawnWorld drawn = new("""
        ......
        A.#..B
        ..#...
        C.....
        """);

    private readonly NiceSeeker seeker;

    public NiceSeekerTests() => seeker = new(drawn.World);

    public void Dispose() => drawn.Dispose();

    [Fact]
    public void ANewRequestCancelsTheOneBeforeIt()
    {
        using LogCapture log = Log.Capture();
        var answers = new List<Path>();
        Assert.True(seeker.IsDone());

        Path first = seeker.StartPath(drawn['A'], drawn['B'], answers.Add);
        Path second = seeker.StartPath(drawn['C'], drawn['B'], answers.Add);
        Assert.False(seeker.IsDone());
        drawn.World.Update();

        // The cancelled path ends with an error and its callback is not run, so only the second
        // one answers.
        Assert.Equal([second], answers);
        Assert.True(first.error && seeker.IsDone());
        Assert.StartsWith("Canceled path because a new one was requested.", first.errorLog);
    }

    [Fact]
    public void ARequestIsDoneOnceItsCallbacksHaveRun()
    {
        var doneInside = new List<bool>();
        seeker.pathCallback = _ => doneInside.Add(seeker.IsDone());
        Path? second = null;

        // The second request is made inside the callback of the first. It waits for the next
        // update, so the seeker is busy in between and pathCallback sees "not done" both times.
        seeker.StartPath(drawn['A'], drawn['B'], _ => second = seeker.StartPath(drawn['C'], drawn['B']));
        drawn.World.Update();
        Assert.False(seeker.IsDone());
        drawn.World.Update();

        Assert.Equal([false, false], doneInside);
        Assert.True(seeker.IsDone());
        Assert.Same(second!.vectorPath, seeker.lastCompletedVectorPath);
    }

    /// <summary>
    /// The collider is centred at x = 2 and its near face is at 1.5, where the point stops. A mask
    /// of 0 hits no layer, so the point reaches 4.
    /// </summary>
    [Theory]
    [InlineData(Layers.All, 1.5f)]
    [InlineData(0, 4)]
    public void AnExactPointStaysBeforeACollider(int mask, float x)
    {
        Game.Start(new HeadlessDevice(), new Folders("test"));
        try
        {
            new SceneObject("wall").Add<BoxCollider>().Center = new(2, 0, 0);
            var modifier = new NiceStartEndModifier { useRaycasting = true, mask = mask };

            Assert.Equal(new Vector3(x, 0, 0), modifier.GetClampedPoint(Vector3.Zero, new(4, 0, 0), null));
        }
        finally
        {
            // The game is static, so it must be stopped even when the assertion fails, or it would
            // still run in later tests.
            Game.Stop();
        }
    }

    /// <summary>Worlds share their free paths, and each counts its own from 1.</summary>
    [Fact]
    public void APathThatWasHandedBackIsLeftAlone()
    {
        // Claiming and releasing inside the callback gives up the last claim, and the path goes
        // back to the shared store of free paths.
        Path own = seeker.StartPath(drawn['A'], drawn['B'], path =>
        {
            path.Claim(this);
            path.Release(this);
        });
        drawn.World.Update();
        Assert.True(seeker.IsDone());

        using var elsewhere = new DrawnWorld("A.B");
        Path others = new NiceSeeker(elsewhere.World).StartPath(elsewhere['A'], elsewhere['B']);
        // This makes sure that the hard case has come about: the other world was given the very
        // same object. Neither the reference nor the number tells the old seeker that the path is
        // no longer its own.
        Assert.Equal((own, own.pathID), (others, others.pathID));
        // A new request cancels the one before it, and here that would hit the other world's path.
        seeker.StartPath(drawn['C'], drawn['B']);

        Assert.False(others.error);
    }

    [Fact]
    public void ModifiersRunByPriorityThenInTheirOrder()
    {
        var order = new List<string>();
        // The higher priority runs first. b and c are equal and keep the order in which they were
        // added.
        foreach ((string name, int priority) in new[] { ("b", 2), ("c", 2), ("d", 1), ("a", 3) })
            new Note(name, order) { priority = priority }.Awake(seeker);

        seeker.StartPath(drawn['A'], drawn['B'], path => order.Add(path.vectorPath.Count.ToString()));
        drawn.World.Update();

        // The 6 is the number of points: B is five columns from A, and each step of the way over
        // the wall advances one column.
        Assert.Equal(["a", "b", "c", "d", "6"], order);
    }

    [Fact]
    public void AModifierThatCannotReadWhatIsLeftEndsTheChainButNotThePath()
    {
        using LogCapture log = Log.Capture();
        var order = new List<string>();
        // This modifier leaves only points, and nodes can't be won back from points. So the next
        // one is skipped with a logged problem, while the callback still runs.
        new Note("points", order, ModifierData.VectorPath) { priority = 3 }.Awake(seeker);
        new Note("nodes", order, ModifierData.NodePath) { priority = 2 }.Awake(seeker);

        seeker.StartPath(drawn['A'], drawn['B'], _ => order.Add("back"));
        drawn.World.Update();

        Assert.Equal(["points", "back"], order);
        Assert.Equal(["Can't convert VectorPath to NodePath"], log.Problems);
    }

    /// <summary>The modifiers as units set them up.</summary>
    [Fact]
    public void AUnitsPathRunsFromPointToPointInSmoothTurns()
    {
        // The start and end are made exact before the funnel, which has the same priority but is
        // added later. Smoothing comes last with priority 1.
        seeker.startEndModifier.priority = 2;
        new NiceFunnelModifier { priority = 2 }.Awake(seeker);
        new NiceSimpleSmoothModifier { priority = 1, smoothType = NiceSimpleSmoothModifier.SmoothType.OffsetSimple }.Awake(seeker);
        Vector3 start = drawn['A'] + new Vector3(0.3f, 0, -0.2f), end = drawn['B'] + new Vector3(-0.1f, 0, 0.4f);
        List<Vector3>? points = null;

        // The points are copied inside the callback because a path can be reused once it has been
        // handed back.
        seeker.StartPath(start, end, path => points = [.. path.vectorPath]);
        drawn.World.Update();

        Assert.NotNull(points);
        Assert.True(points[0] == start && points[^1] == end);
        // Three corners, each cut twice.
        Assert.Equal(3 * 4 + 2, points.Count);
        Assert.All(points, point => Assert.True(drawn.Grid.PointOnGraphIsWalkable(point, 1), $"{point} is in the wall"));
    }

    /// <summary>
    /// Notes its name when it runs and leaves the path alone. Its kind serves as both input and
    /// output, which lets a test choose where the chain breaks.
    /// </summary>
    private sealed class Note(string name, List<string> order, ModifierData kind = ModifierData.All) : NicePathModifier
    {
        public override ModifierData input => kind;
        public override ModifierData output => kind;
        public override void Apply(Path p, ModifierData source) => order.Add(name);
    }
}
