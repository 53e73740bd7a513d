/*
 * Runs random operations on scene objects and checks the callbacks their components get. Each seed
 * starts with six new objects, and Act picks one operation at a time. The callbacks of Wild go
 * through Live, which checks them against the component's past and may call Act again, so
 * operations also begin in the middle of others. Check compares the settled state between steps.
 * Everything shares the static lists, the seeded generator and the nesting count, and a broken
 * rule is collected in faults instead of being thrown.
 */
namespace Engine.Tests;

/// <summary>
/// Objects whose callbacks do anything to any object, at random: whatever happens, each component's callbacks come in their
/// order, and what was destroyed ends.
/// </summary>
public class WildLifeTests : GameTest
{
    private const int MostNestedActs = 3;

    private static readonly List<string> faults = [];
    private static readonly List<SceneObject> objects = [];
    private static readonly List<Wild> lives = [];
    private static Random random = new(0);
    private static int nested;

    [Fact]
    public void CallbacksKeepTheirOrderWhateverTheyDo()
    {
        for (int seed = 0; seed < 400 && faults.Count == 0; seed++)
        {
            random = new Random(seed);
            // The previous seed ended with this at MostNestedActs, which turns Act off, so it must
            // go back to zero.
            nested = 0;
            objects.Clear();
            lives.Clear();
            objects.AddRange(Enumerable.Range(0, 6).Select(static _ => new SceneObject("wild")));
            for (int step = 0; step < 30; step++)
            {
                Act();
                if (step % 4 == 0)
                    Frames();
                lives.ForEach(static life => life.Check());
            }
            // What the last frame's callbacks have destroyed ends with the next, if no callback acts any more.
            nested = MostNestedActs;
            Frames();
            // The two may differ while a destruction is still waiting for its frame, but not after
            // a frame in which nothing acts.
            if (objects.Concat<LiveObject>(lives).Any(static one => one.IsDestroyed != one.IsDisposed))
                faults.Add("gone without an end");
            if (faults.Count > 0)
                faults.Add($"seed {seed}");
            Game.SceneGraph.Clear(keepPersistent: false);
        }

        TakeProblems(); // Some tried to put one below itself, or to start a routine when off.
        Assert.Empty(faults);
    }

    private static void Act()
    {
        if (nested == MostNestedActs)
            return;
        nested++;
        // Objects stay in the list after their destruction, so operations hit destroyed ones as
        // well.
        SceneObject sceneObject = objects[random.Next(objects.Count)], other = objects[random.Next(objects.Count)];
        Component? part = sceneObject.Components.Count > 0 ? sceneObject.Components[random.Next(sceneObject.Components.Count)] : null;
        switch (random.Next(11))
        {
            case 0: sceneObject.Active = !sceneObject.Active; break;
            case 1: sceneObject.Parent = other; break;
            case 2: sceneObject.Parent = null; break;
            case 3: sceneObject.Add<Wild>(); break;
            case 4: sceneObject.Destroy(); break;
            case 5: sceneObject.DestroyNow(); break;
            case 6: part?.Enabled = !part.Enabled; break;
            case 7: part?.Destroy(); break;
            case 8: part?.DestroyNow(); break;
            // From 40 objects on only plain new ones are added, which keeps instantiating from
            // going on without bound.
            case 9: objects.Add(objects.Count < 40 ? sceneObject.Instantiate(other) : new SceneObject("wild")); break;
            case 10: part?.StartRoutine(ActLater()); break;
        }
        nested--;
    }

    private static IEnumerator<Wait?> ActLater()
    {
        yield return null;
        Act();
        yield return Wait.EndOfFrame;
        Act();
    }

    private sealed class Wild : Component
    {
        private readonly List<string> past = [];

        private string Last => past.LastOrDefault("");

        protected override void OnCreate()
        {
            lives.Add(this);
            Live("created", Last == "");
        }

        protected override void OnEnabled() => Live("on", Last is "created" or "off");
        protected override void OnStart() => Live("started", IsActive && !past.Contains("started"));
        protected override void OnUpdate() => Live("", IsActive && past.Contains("started"));
        protected override void OnLateUpdate() => Live("", IsActive && past.Contains("started"));
        protected override void OnDisabled() => Live("off", Last is "on" or "started");
        /// <summary>
        /// A component that is on must be turned off first: "created, on, started, off, destroyed"
        /// is right, "created, on, destroyed" is a fault.
        /// </summary>
        protected override void OnDestroyed() => Live("destroyed", Last is "created" or "off");

        public void Check()
        {
            bool shouldBeOn = !IsDisposed && Enabled && Owner.ActiveInScene;
            // The last condition catches a component that outlives its owner.
            if (IsActive != shouldBeOn || IsDisposed != (Last == "destroyed") || Owner.IsDisposed && !IsDisposed)
                faults.Add($"{string.Join(", ", past)}: on {IsActive}, should be {shouldBeOn}, ended {IsDisposed}");
        }

        private void Live(string callback, bool isRight)
        {
            // The caller has worked out isRight before this callback joins the past. It joins
            // before Act runs, so that callbacks nested in this one already find it there. Updates
            // pass an empty name and leave no trace.
            if (!isRight)
                faults.Add($"{string.Join(", ", past)}, and now {callback}");
            if (callback.Length > 0)
                past.Add(callback);
            if (random.Next(3) == 0)
                Act();
        }
    }
}
