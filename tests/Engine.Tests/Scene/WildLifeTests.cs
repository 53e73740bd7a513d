namespace Engine.Tests;

/// <summary>
/// Objects whose callbacks do anything to any object, at random: whatever happens, each component's callbacks come in their
/// order, and what was destroyed ends.
/// </summary>
public class WildLifeTests : GameTest
{
    private const int MostNestedActs = 3;

    private static readonly List<string> faults = [];
    private static readonly List<SceneObject> things = [];
    private static readonly List<Wild> lives = [];
    private static Random random = new(0);
    private static int nested;

    [Fact]
    public void CallbacksKeepTheirOrderWhateverTheyDo()
    {
        for (int seed = 0; seed < 400 && faults.Count == 0; seed++)
        {
            random = new Random(seed);
            nested = 0;
            things.Clear();
            lives.Clear();
            things.AddRange(Enumerable.Range(0, 6).Select(static _ => new SceneObject("wild")));
            for (int step = 0; step < 30; step++)
            {
                Act();
                if (step % 4 == 0)
                    Frames();
                lives.ForEach(static life => life.Check());
            }
            // What the last frame's callbacks have destroyed ends with the next, if nobody acts any more.
            nested = MostNestedActs;
            Frames();
            if (things.Concat<LiveObject>(lives).Any(static one => one.IsGone != one.IsEnded))
                faults.Add("gone without an end");
            if (faults.Count > 0)
                faults.Add($"seed {seed}");
            Game.Stage.Clear(keepPersistent: false);
        }

        TakeProblems(); // Some tried to put one below itself, or to start a routine when off.
        Assert.Empty(faults);
    }

    private static void Act()
    {
        if (nested == MostNestedActs)
            return;
        nested++;
        SceneObject thing = things[random.Next(things.Count)], other = things[random.Next(things.Count)];
        Component? part = thing.Components.Count > 0 ? thing.Components[random.Next(thing.Components.Count)] : null;
        switch (random.Next(11))
        {
            case 0: thing.Active = !thing.Active; break;
            case 1: thing.Parent = other; break;
            case 2: thing.Parent = null; break;
            case 3: thing.Add<Wild>(); break;
            case 4: thing.Destroy(); break;
            case 5: thing.DestroyNow(); break;
            case 6: part?.Enabled = !part.Enabled; break;
            case 7: part?.Destroy(); break;
            case 8: part?.DestroyNow(); break;
            case 9: things.Add(things.Count < 40 ? thing.Instantiate(other) : new SceneObject("wild")); break;
            case 10: part?.Run(ActLater()); break;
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
        protected override void OnStart() => Live("started", IsOn && !past.Contains("started"));
        protected override void OnUpdate() => Live("", IsOn && past.Contains("started"));
        protected override void OnLate() => Live("", IsOn && past.Contains("started"));
        protected override void OnDisabled() => Live("off", Last is "on" or "started");
        protected override void OnDestroyed() => Live("destroyed", Last is "created" or "off");

        public void Check()
        {
            bool shouldBeOn = !IsEnded && Enabled && Owner.ActiveInScene;
            if (IsOn != shouldBeOn || IsEnded != (Last == "destroyed") || Owner.IsEnded && !IsEnded)
                faults.Add($"{string.Join(", ", past)}: on {IsOn}, should be {shouldBeOn}, ended {IsEnded}");
        }

        private void Live(string callback, bool isRight)
        {
            if (!isRight)
                faults.Add($"{string.Join(", ", past)}, and now {callback}");
            if (callback.Length > 0)
                past.Add(callback);
            if (random.Next(3) == 0)
                Act();
        }
    }
}
