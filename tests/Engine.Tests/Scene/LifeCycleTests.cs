/*
 * Pins down when a component's callbacks run and in which order, as objects are created, switched
 * on and off, reparented and destroyed. The small components at the end of the class write what
 * happens to them into the shared list of calls. A test arranges objects, runs frames and compares
 * the list through TakeCalls, which also empties it, so each comparison covers just what came
 * since the last one. Exceptions thrown in callbacks arrive through TakeProblems instead.
 */
namespace Engine.Tests;

public class LifeCycleTests : GameTest
{
    /// <summary>
    /// Static, because the nested components have no reference to the test that adds them.
    /// </summary>
    private static readonly List<string> calls = [];

    /// <summary>
    /// xUnit makes a new instance for each test, but the static list outlives it and would carry
    /// entries over.
    /// </summary>
    public LifeCycleTests() => calls.Clear();

    [Fact]
    public void AComponentIsCreatedAtOnceAndStartedBeforeItsFirstFrame()
    {
        var sceneObject = new SceneObject("a");
        sceneObject.Add<Witness>();
        Assert.Equal(["a created", "a on"], TakeCalls());

        Frames();
        Assert.Equal(["a started", "a update", "a late"], TakeCalls());

        // The frame run while the object is inactive adds no entry, and switching it on again
        // repeats neither "created" nor "started".
        sceneObject.Active = false;
        Frames();
        sceneObject.Active = true;
        Frames();
        Assert.Equal(["a off", "a on", "a update", "a late"], TakeCalls());
    }

    /// <summary>
    /// The child gets its component first, yet the parent's is created first: the order follows the
    /// tree, not the order of adding. An object finishes both "created" and "on" before its child
    /// begins.
    /// </summary>
    [Fact]
    public void AnInactiveTreeIsCreatedParentsFirstWhenItIsActivated()
    {
        var parent = new SceneObject("parent") { Active = false };
        var child = new SceneObject("child") { Parent = parent };
        child.Add<Witness>();
        parent.Add<Witness>();
        Assert.Empty(TakeCalls());

        parent.Active = true;

        Assert.Equal(["parent created", "parent on", "child created", "child on"], TakeCalls());
    }

    [Fact]
    public void ADestroyedObjectEqualsNullAtOnceButStaysActiveUntilTheFrameEnds()
    {
        var sceneObject = new SceneObject("a");
        Witness witness = sceneObject.Add<Witness>();
        Frames();
        TakeCalls();

        sceneObject.Destroy();

        // Destroy takes effect in two steps. Comparisons with null and Find treat the object as
        // gone at once, while its callbacks run through one more frame and end with "off" and
        // "destroyed".
        Assert.True(IsNone(sceneObject) && IsNone(witness));
        Assert.Null(SceneObject.Find("a"));
        Frames();
        Assert.Equal(["a update", "a late", "a off", "a destroyed"], TakeCalls());
        Assert.True(sceneObject.IsDisposed && witness.Name == "a");
    }

    /// <summary>
    /// The delay has to run out after the second frame and no later than the fifth, so the frame
    /// counts depend on the time that a test frame takes.
    /// </summary>
    [Fact]
    public void ADelayedDestroyKeepsTheObjectAliveUntilThen()
    {
        var sceneObject = new SceneObject("a");
        sceneObject.Destroy(0.1f);

        Frames(2);
        Assert.False(IsNone(sceneObject));
        Frames(3);
        Assert.True(IsNone(sceneObject));
    }

    /// <summary>
    /// Shy switches itself off in OnCreate, BornOff already in its constructor. Both are still
    /// created, but neither gets "on", "started" or even "off".
    /// </summary>
    [Fact]
    public void AComponentThatDisablesItselfFromTheStartNeverRuns()
    {
        new SceneObject("a").Add<Shy>();
        new SceneObject("b").Add<BornOff>();
        Frames(2);

        Assert.Equal(["a created", "b created"], TakeCalls());
    }

    [Fact]
    public void AFailingCallbackIsLoggedAndStopsNothingElse()
    {
        new SceneObject("bad").Add<Failing>();
        new SceneObject("good").Add<Witness>();
        Frames();

        Assert.Equal(["InvalidOperationException: broken"], TakeProblems());
        Assert.Contains("good update", TakeCalls());
    }

    /// <summary>
    /// The clone carries a Dividing too, whose OnCreate would clone again without end. The engine
    /// has to break this off with a single logged error instead of overflowing the stack.
    /// </summary>
    [Fact]
    public void AComponentThatClonesItsOwnObjectEndsWithAnError()
    {
        new SceneObject("cell").Add<Dividing>();

        Assert.StartsWith("InvalidOperationException: cell(Clone)", Assert.Single(TakeProblems()));
    }

    [Fact]
    public void ComponentsMadeInAnUpdateWaitForTheNextFrame()
    {
        new SceneObject("maker").Add<Maker>();

        Frames();
        // TakeCalls empties the list here, so a "made started" from the first frame would be
        // missing from the exact comparison below. That proves that OnStart waits as well.
        Assert.DoesNotContain("made late", TakeCalls());
        Frames();
        Assert.Equal(["made started", "made update", "made late"], TakeCalls());
    }

    /// <summary>
    /// Leaver removes its object from the parent while the parent's children are being activated. A
    /// walk by index over the live list would then pass over "second", which moves into the freed
    /// place.
    /// </summary>
    [Fact]
    public void ReparentingInOnCreateSkipsNoOtherComponent()
    {
        var parent = new SceneObject("parent") { Active = false };
        new SceneObject("first") { Parent = parent }.Add<Leaver>();
        new SceneObject("second") { Parent = parent }.Add<Witness>();

        parent.Active = true;

        Assert.Equal(["second created", "second on"], TakeCalls());
    }

    [Fact]
    public void ADestroyedObjectTakesNoChildrenAndCantBeReparented()
    {
        var dead = new SceneObject("dead");
        dead.Add<Witness>();
        dead.DestroyNow();
        var sceneObject = new SceneObject("a") { Parent = dead };
        dead.Parent = sceneObject;
        dead.Active = false;
        dead.Active = true;
        TakeCalls();

        // Both attempts at parenting are ignored: the living object has neither the dead one as
        // its parent nor as its child.
        Assert.Equal((null, 0, false), (sceneObject.Parent, sceneObject.ChildCount, dead.ActiveInScene));
        Frames();
        Assert.Empty(TakeCalls());
    }

    [Fact]
    public void LastCallbacksCantReviveAnything()
    {
        var parent = new SceneObject("a");
        parent.Add<Clinging>();
        var child = new SceneObject("b") { Parent = parent };
        child.Add<Clinging>();
        // DestroyNow is called on this component, not on its object. So "c" stays as the sole
        // root, while "a" takes its child "b" down with it, although Cling tries to detach it.
        Clinging alone = new SceneObject("c").Add<Clinging>();
        TakeCalls();

        parent.DestroyNow();
        alone.DestroyNow();
        Frames();

        Assert.Equal(["a off", "a destroyed", "b off", "b destroyed", "c off", "c destroyed"], TakeCalls());
        Assert.True(child.IsDisposed);
        Assert.Equal(["c"], Game.SceneGraph.Roots.Select(top => top.Name));
        Assert.All(TakeProblems(), problem => Assert.Contains("can't run", problem));
    }

    [Fact]
    public void AMessageReachesTheComponentsThatHaveItsMethod()
    {
        var sceneObject = new SceneObject("a");
        sceneObject.Add<Listener>();
        sceneObject.Add<Witness>();

        // Beep has no parameter, yet a message with an argument reaches it. Send returns false
        // when no component has the method.
        Assert.True(sceneObject.Send("Say", "hello") && sceneObject.Send("Beep", 1) && !sceneObject.Send("Shout"));
        Assert.Equal(["a created", "a on", "hello", "beep"], TakeCalls());

        // The method exists, so Send returns true even though 5 is no string; the mismatch is
        // logged rather than thrown.
        Assert.True(sceneObject.Send("Say", 5));
        Assert.StartsWith("ArgumentException", Assert.Single(TakeProblems()));
    }

    /// <summary>
    /// The parameter type selects the == of LiveObject, which counts destroyed objects as null.
    /// With "is null" the test would see the reference, which is still there.
    /// </summary>
    private static bool IsNone(LiveObject obj) => obj == null;

    private static string[] TakeCalls()
    {
        // Copied before clearing, or the caller would get the emptied list.
        string[] taken = [.. calls];
        calls.Clear();
        return taken;
    }

    private class Witness : Component
    {
        protected override void OnCreate() => Note("created");
        protected override void OnEnabled() => Note("on");
        protected override void OnStart() => Note("started");
        protected override void OnUpdate() => Note("update");
        protected override void OnLateUpdate() => Note("late");
        protected override void OnDisabled() => Note("off");
        protected override void OnDestroyed() => Note("destroyed");

        private void Note(string what) => calls.Add($"{Name} {what}");
    }

    private sealed class Shy : Witness
    {
        protected override void OnCreate()
        {
            // Noted before disabling, so that the test can see that OnCreate did run.
            base.OnCreate();
            Enabled = false;
        }
    }

    /// <summary>Tries everything to stay.</summary>
    private sealed class Clinging : Witness
    {
        protected override void OnDisabled()
        {
            base.OnDisabled();
            Cling();
        }

        protected override void OnDestroyed()
        {
            base.OnDestroyed();
            Cling();
        }

        private void Cling()
        {
            Enabled = false;
            Enabled = true;
            StartRoutine(NoteFrames());
            // An object that outlives its component may well take a new one, which would add a
            // legitimate "created". The attempt is therefore made just on a destroyed owner.
            if (Owner.IsDestroyed)
                Add<Clinging>();
            Owner.Parent = null;
            // Reparenting changes Children during the loop, hence the copy.
            foreach (SceneObject child in Owner.Children.ToArray())
                child.Parent = null;
        }

        /// <summary>
        /// Would write "routine" as soon as it is stepped, so the absence of that entry shows that
        /// no routine got going.
        /// </summary>
        private static IEnumerator<Wait?> NoteFrames()
        {
            while (true)
            {
                calls.Add("routine");
                yield return null;
            }
        }
    }

    private sealed class Dividing : Component
    {
        protected override void OnCreate() => Owner.Instantiate();
    }

    private sealed class BornOff : Witness
    {
        public BornOff() => Enabled = false;
    }

    private sealed class Leaver : Component
    {
        protected override void OnCreate() => Owner.Parent = null;
    }

    private sealed class Listener : Component
    {
        public void Say(string text) => calls.Add(text);
        public void Beep() => calls.Add("beep");
    }

    private sealed class Failing : Component
    {
        protected override void OnUpdate() => throw new InvalidOperationException("broken");
    }

    private sealed class Maker : Component
    {
        private bool done;

        protected override void OnUpdate()
        {
            if (done)
                return;
            // Keeps the second frame from making another object and from clearing the entries that
            // the test is about to compare.
            done = true;
            new SceneObject("made").Add<Witness>();
            // Drops "made created" and "made on", which Add has just written, so that what remains
            // comes from the frames.
            calls.Clear();
        }
    }
}
