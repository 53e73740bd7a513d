/*
 * Tests the traffic that QorTrackPathManager sends along paths: when movers appear, how they fade,
 * keep their distance, make way for each other and end. Most tests call Begin for a straight road
 * of 40 units, create movers by kind and direction, run frames and look at the manager's children.
 * One test loads a real level instead and watches its traffic for 300 simulated seconds.
 */
namespace Client.Tests;

public class TrackerTests : ClientTest
{
    /// <summary>
    /// These are positions in the ActionInfos and AssetInfos lists that Begin fills, so the order
    /// there must match.
    /// </summary>
    private const int East = 0, West = 1;
    private const int Truck = 0, Tanker = 1, Column = 2;

    private QorTrackPathManager manager = null!;

    public TrackerTests()
    {
        Game.Start(Device, Game.Folders with { Content = Path.Combine(AppContext.BaseDirectory, "content") });
        // A fixed seed makes the random choices the same on each run.
        GameRandom.Seed(3);
    }

    /// <summary>
    /// A mover's name holds its values, separated by '&amp;', which sets it apart from the road's
    /// nodes and models. The array is a snapshot, so a mover stays in it after it is gone.
    /// </summary>
    private SceneObject[] Movers => [.. manager.Owner.Children.Where(static child => child != null && child.Name.Contains('&'))];

    [Fact]
    public void AClosedPathHasNoCornerWhereItsEndsMeet()
    {
        Vector3[] points = QorTrackPathManager.PathControlPointGenerator([new(0, 0, 0), new(10, 0, 0), new(10, 0, 10), new(0, 0, 10),
            new(0, 0, 0)]);
        // Halfway along five nodes lies the third one. The directions just before the end and just
        // after the start must agree to within 3 degrees.
        Assert.Equal(new Vector3(10, 0, 10), At(0.5f));
        Assert.InRange(Vector3.Angle(At(1) - At(0.999f), At(0.001f) - At(0)), 0, 3);

        Vector3 At(float t) => QorTrackPathManager.Interp(points, t);
    }

    /// <summary>
    /// With limits of 2 and 3 the kind is refilled twice and then no more; with a minimum of 0 it
    /// is refilled in all five rounds.
    /// </summary>
    [Theory]
    [InlineData(2, 3, 2)]
    [InlineData(0, 3, 5)]
    public void AKindIsToppedUpAsOftenAsItMay(int min, int max, int expected)
    {
        Begin(auto: new() { type = "road", MinAutoTimes = min, MaxAutoTimes = max, num = 1, check_count = 1 });
        int made = 0;
        for (int i = 0; i < 5; i++)
        {
            Frames(3);
            made += Movers.Length;
            // The road is emptied after counting, so that no mover is counted in two rounds.
            manager.RemoveUpdateQueue("road");
        }
        Assert.Equal(expected, made);
    }

    [Fact]
    public void AMoverWaitsFadesInAndVanishesAtTheEnd()
    {
        Begin();
        manager.CreateTracker("road", 1, Truck, East, 1);
        // There is no track of type "rails", so this call must add no mover.
        manager.CreateTracker("rails", 0, Truck, East, 1);
        SceneObject truck = Assert.Single(Movers);
        // The mover is still waiting and inactive, so the search has to include inactive objects.
        Material look = truck.GetInChildren<Renderer>(includeInactive: true)!.SharedMaterial!;
        Frames(29);
        Assert.False(truck.Active);
        Frames(10);
        Assert.InRange(look.Color.A, 0.05f, 0.9f);
        // On a slow machine none of its steps ends where it has just become solid.
        for (int i = 0; i < 4; i++)
            Game.Frame(1);
        Assert.Equal(1, look.Color.A);
        Assert.True(truck.GetInChildren<ClipPlayer>()!.State("run")!.Enabled);
        Frames(400);
        Assert.Empty(Movers);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(5)]
    public void AMoverThatNoCameraEverSawEndsWithoutAWarning(int framesLived)
    {
        Begin();
        Frames();
        manager.CreateTracker("road", 0, Truck, East, 1);
        Frames(framesLived);
        // The manager goes while its mover is still under way; tearing both down must report
        // nothing.
        manager.Owner.Destroy();
        Frames();
        Assert.Empty(TakeProblems());
    }

    [Fact]
    public void ALoopingMoverComesAllTheWayBack()
    {
        Begin(loops: true);
        manager.CreateTracker("road", 0, Truck, East, 1);
        SceneObject truck = Assert.Single(Movers);
        // The far end has to be reached first, as the mover also starts below 1.
        FramesUntil(() => truck.Position.X > 39);
        FramesUntil(() => truck.Position.X < 1);
    }

    [Fact]
    public void AMoverWaitsForRoomAtTheStartAndKeepsItsDistance()
    {
        Begin();
        manager.CreateTracker("road", 0, Column, East, 1);
        manager.CreateTracker("road", 0, Truck, East, 1);
        (SceneObject slow, SceneObject fast) = (Movers[0], Movers[1]);
        Frames(10);
        // The slow column still occupies the start, so the truck is held back inactive.
        Assert.False(fast.Active);
        FramesUntil(() => slow.Position.X > 38);
        // At speed 6 against 2 the truck would long have passed; it has to stay behind instead.
        Assert.InRange(slow.Position.X - fast.Position.X, 3, 10);
    }

    /// <summary>
    /// The lower priority gives way: truck (1) to tanker (2), and column (0) to tanker. Between two
    /// trucks it is the first one.
    /// </summary>
    [Theory]
    [InlineData(Truck, Truck, 0)]
    [InlineData(Tanker, Truck, 1)]
    [InlineData(Column, Tanker, 0)]
    public void OfTwoThatMeetOneLeavesTheRoadAndBothArrive(int first, int second, int yielding)
    {
        Begin();
        manager.CreateTracker("road", 0, first, East, 3);
        manager.CreateTracker("road", 0, second, West, 3);
        (SceneObject polite, SceneObject other) = (Movers[yielding], Movers[1 - yielding]);
        FramesUntil(() => Vector3.Distance(polite.Position, other.Position) < 0.3f);
        // The mover itself stays on its path and its models step 1.5 to the right, all of them in
        // a column of several.
        Assert.All(polite.Children, model => Assert.Equal(1.5f, Vector3.Dot(model.Position - polite.Position, polite.Right), 0.01f));
        // The one that was let past keeps its line, and its name gains a score of 1.
        Assert.Equal((Vector3.Zero, true), (other.Child(0).LocalPosition, other.Name.EndsWith("&1", StringComparison.Ordinal)));
        // The two met in mid-road, so either end means that the polite one has arrived; its models
        // must be back on the line by then.
        FramesUntil(() => polite.Position.X is < 2 or > 38);
        Assert.All(polite.Children, model => Assert.Equal((0, Quaternion.Identity), (MathF.Round(model.Position.Z, 2), model.LocalRotation)));
    }

    /// <summary>
    /// The third value in a name is the score, and a missing one counts as 0. The lower score
    /// yields whatever the first value says: 9 without a score gives way to 1 with a score of 1.
    /// </summary>
    [Theory]
    [InlineData("1&5", "9&6&1", true)]
    [InlineData("9&5", "1&6&1", true)]
    [InlineData("1&5&2", "9&6", false)]
    [InlineData("1&5&2", "9&6&1", false)]
    [InlineData("9&5&2", "1&6&3", true)]
    public void ScoresCountBeforePriorities(string own, string other, bool yields)
    {
        Begin();
        manager.CreateTracker("road", 0, Truck, East, 1);
        SceneObject truck = Assert.Single(Movers);
        truck.Name = own;
        // This is no mover, just a collider on the same layer facing the truck; its name supplies
        // the values to compare.
        new SceneObject(other) { Layer = truck.Layer, Position = new(20, 0, 0), Forward = -Vector3.Right }.Add<BoxCollider>();
        Frames(400);
        Assert.Equal(yields, truck.Child(0).LocalPosition.X > 1);
    }

    [Fact]
    public void TheSecondBattlesTrafficKeepsFlowing()
    {
        SceneObject scene = Game.Content.Load<SceneObject>("level/ch01/scene/lv02_scene")!.Instantiate();
        manager = scene.GetInChildren<QorTrackPathManager>()!;
        Assert.Same(scene.Get<SceneEntity>(), manager.Entity);
        SceneObject engine = scene.FindChild("traffic/train/car0")!;
        int trains = 0;
        SceneObject[] early = [];
        for (int second = 0; second < 300; second++)
        {
            float before = engine.Position.X;
            for (int i = 0; i < 10; i++)
                Game.Frame(0.1f);
            // Counts the seconds in which the engine passes x = 40 forwards; its jump back to the
            // start doesn't count.
            trains += before < 40 && engine.Position.X >= 40 ? 1 : 0;
            early = second == 60 ? Movers : early;
        }
        Assert.InRange(trains, 6, 10);
        Assert.NotEmpty(early);
        // Movers seen at second 60 have almost 240 seconds to finish, so one that still exists is
        // stuck.
        Assert.All(early, static mover => Assert.True(mover.IsDestroyed, $"{mover.Name} is stuck at {mover.Position}."));
    }

    private static void FramesUntil(Func<bool> isSo)
    {
        // The limit turns a condition that never comes true into a failed test instead of an
        // endless loop.
        for (int i = 0; !isSo(); i++)
        {
            Assert.True(i < 2000, "It never happened.");
            Frames();
        }
    }

    /// <summary>
    /// Movers look for others on the layer they are on themselves, which is how they notice each
    /// other.
    /// </summary>
    private static QorTrackerInfo.TrackAssetInfo Look(string template, float speed, int priority, bool isTeam = false) => new()
    {
        AssetName = template,
        Speed = speed,
        Priority = priority,
        IsTeam = isTeam,
        ColliderSize = new(1, 1, 3),
        LayerName = "tracker",
        CheckLayer = Layers.Mask("tracker"),
        Anims = ["idle", "run"],
        EnableFadeInOut = true,
        Start2FadeInPercent = 0.1f,
        FadeOutPercent2End = 0.9f,
    };

    /// <summary>A straight road from 0 to 40 along x.</summary>
    private void Begin(bool loops = false, QorTrackPathManager.AutoTrackInfo? auto = null)
    {
        // The root stays inactive until tracks, paths and automatic traffic are filled in, so that
        // the manager starts with complete data.
        var root = new SceneObject("traffic") { Active = false };
        manager = root.Add<QorTrackPathManager>();
        // Without auto the list is empty, and the road holds just the movers a test creates.
        manager.AutoInfo = auto is null ? [] : [auto];
        root.Add<QorTrackerData>().Info = new()
        {
            TrackType = "road",
            AssetInfos = [Look("u_truck", 6, priority: 1), Look("u_tanker", 6, priority: 2), Look("u_recruit", 2, priority: 0, isTeam: true)],
            ActionInfos = [Through(0, 10, 20, 30, 40), Through(40, 30, 20, 10, 0)],
        };
        root.Active = true;

        QorTrackerInfo.TrackActionInfo Through(params float[] xs)
        {
            QorTrackPath path = root.Add<QorTrackPath>();
            path.nodeTrf = [.. xs.Select(static x => new SceneObject("node") { Position = new(x, 0, 0) })];
            return new() { Loop = loops, Sequence = { Path = path } };
        }
    }
}
