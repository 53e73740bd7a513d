using System.Diagnostics;
using System.Globalization;
using System.Text;

namespace Client.Tests;

/// <summary>
/// A player who visits every place and has no plan there, on a bad network and in a restless window. It has only mouse and
/// keyboard. A run is one tour, and the same each time. By hand, TARSK_RANDOM_SEED gives another one, and TARSK_RANDOM_SECONDS
/// adds longer visits until that time is up; even seeds search paths on threads, so their battles can't be repeated.
/// </summary>
public class RandomPlayerTests : WayfindingTest
{
    private const int ActionsAPlace = 40, MostActionsAVisit = 500;

    /// <summary>A visit ends when the player has strayed for so long.</summary>
    private const int ActionsElsewhere = 15;

    private const int ToldActions = 500;
    private const string Characters = "aZ09 .-+[](){}\"'\\%\tßéя中字ف🙂";

    /// <summary>Who types nonsense into the console is told so there, and the developers' menu has buttons that fail and warn.</summary>
    private static readonly string[] expected =
        ["console:", "This error was asked for.", "last send bytes", "last receive bytes", "last reponse time"];

    private static readonly Key[] keys =
    [
        Key.Enter, Key.Enter, Key.Tab, Key.Backspace, Key.Delete, Key.Left, Key.Right, Key.Up, Key.Down, Key.Home, Key.End,
        Key.BackQuote, Key.F5, Key.L, Key.A, Key.C, Key.V, Key.X, Key.N, Key.M, Key.S, Key.LeftControl, Key.LeftShift, Key.Escape,
        Key.RightButton, Key.MiddleButton,
    ];

    /// <summary>In seconds: up to beyond the time-outs of a request, of a duel and of a session.</summary>
    private static readonly float[] absences = [0.2f, 1.5f, 1.5f, 5, 5, 45, 400, 4000];

    private static readonly int seed = Setting("TARSK_RANDOM_SEED", 1), seconds = Setting("TARSK_RANDOM_SECONDS", 0);

    private readonly Random random = new(seed);
    private readonly Queue<string> history = [];
    private readonly SortedDictionary<Place, int> actionCounts = [];
    private readonly LogCapture log = Log.Capture();

    /// <summary>An action is in a list as often as it is likely. Without troubles a visit lasts, and battles reach their end.</summary>
    private readonly Action[] play, troubles;

    public RandomPlayerTests()
    {
        SearchesPathsOnThreads = seed % 2 == 0;
        GameRandom.Seed(seed);
        RandomUtil.instance.Seed(seed);
        play = Weigh((26, ClickWidget), (16, DragWidget), (10, ClickAnywhere), (8, DragAnywhere), (4, TurnWheel), (10, Wait), (4, Resize));
        troubles = Weigh((4, PressEscape), (5, PressKeys), (2, Type), (3, Minimise), (4, SpoilConnection), (3, DelayRequests));
    }

    [Fact]
    public void NothingThatAPlayerDoesLeavesAnErrorOrADeadEnd()
    {
        var watch = Stopwatch.StartNew();
        Place[] places = Enum.GetValues<Place>();
        try
        {
            Launch();
            foreach (Place place in places)
            {
                while (actionCounts.GetValueOrDefault(place) < ActionsAPlace)
                    Visit(place, [.. play, .. troubles], ActionsAPlace, waitsForArrival: true);
            }
            while (watch.Elapsed.TotalSeconds < seconds)
            {
                Action[] actions = random.Next(3) == 0 ? play : [.. play, .. troubles];
                Visit(Pick(places), actions, random.Next(MostActionsAVisit), waitsForArrival: random.Next(2) == 0);
            }
        }
        catch (Exception failure)
        {
            Assert.Fail($"{failure}\nSeed {seed}, with {OpenMenus} open and the network in {Network.state}, after:\n{string.Join('\n', history)}");
        }
        TestContext.Current.TestOutputHelper!.WriteLine($"Seed {seed} played {PlayedTime}; actions: {string.Join(' ', actionCounts)}");
    }

    public override void Dispose()
    {
        log.Dispose();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    protected override void Note(string action)
    {
        CheckLog();
        history.Enqueue($"{PlayedTime.TotalSeconds,9:F2} {Here}: {action}");
        if (history.Count > ToldActions)
            history.Dequeue();
    }

    private static int Setting(string name, int usual) =>
        int.TryParse(Environment.GetEnvironmentVariable(name), CultureInfo.InvariantCulture, out int value) ? value : usual;

    private static Action[] Weigh(params (int Weight, Action Action)[] choices) =>
        [.. choices.SelectMany(static choice => Enumerable.Repeat(choice.Action, choice.Weight))];

    private static bool IsUnexpected(LogLine line) => line.Level != LogLevel.Info && !expected.Any(line.Text.Contains);

    private void CheckLog()
    {
        string problems = string.Join('\n', log.Take().Where(IsUnexpected).Take(3).Select(static line => $"{line.Text}\n{line.Stack}"));
        TakeProblems();
        Assert.True(problems.Length == 0, problems);
        // A reconnect whose response was cut has used up its key.
        if (TakeServerWarnings().FirstOrDefault(static warning => !warning.Contains("ReconnKeyIncorrect")) is { } unexpected)
            Assert.Fail(unexpected);
    }

    private void Visit(Place place, Action[] actions, int actionCount, bool waitsForArrival)
    {
        Note($"set out for {place}");
        // A client that has just been started is on its way to the login.
        if (Here is not null)
            SetOutFor(place, random.Next());
        if (waitsForArrival)
            AwaitArrival(place);
        for (int i = 0, elsewhere = 0; i < actionCount && elsewhere < ActionsElsewhere; i++)
        {
            Act(Pick(actions));
            elsewhere = Here == place ? 0 : elsewhere + 1;
        }

        Note("go home");
        (Relay.Tamper, Relay.HoldsRequests) = (null, false);
        (Device.Width, Device.Height) = (1280, 720);
        Step();
        GoHome();
        CheckLog();
        Relay.Seen.Clear();
    }

    private void Act(Action action)
    {
        if (Here is { } place)
            actionCounts[place] = actionCounts.GetValueOrDefault(place) + 1;
        if (Relay.HoldsRequests && random.Next(3) == 0)
        {
            Note("requests go on");
            Relay.HoldsRequests = false;
            Step();
        }
        action();
        Pause();
        if (Game.HasQuit || random.Next(1000) == 0)
        {
            Note("close the window and start again");
            Relaunch();
        }
    }

    private T Pick<T>(IReadOnlyList<T> choices) => choices[random.Next(choices.Count)];

    private Vector2 AnyPoint() => new(random.Next(Device.Width), random.Next(Device.Height));

    /// <summary>Some frames, or none: things also happen at once.</summary>
    private void Pause() => Step(random.Next(4) == 0 ? random.Next(20) : random.Next(3));

    /// <summary>Widgets are rarely met by chance. Where all that it tries are covered, the pointer stays on the last.</summary>
    private void FindWidget()
    {
        BoxCollider[] widgets = [.. Game.SceneGraph.FindComponents<BoxCollider>()];
        random.Shuffle(widgets);
        foreach (BoxCollider widget in widgets)
        {
            if (widget != null && widget.IsActive && PointAt(widget.Owner))
                return;
        }
    }

    private void ClickWidget()
    {
        FindWidget();
        ClickHere();
    }

    private void ClickAnywhere()
    {
        Device.Input.Pointer = AnyPoint();
        Step();
        ClickHere();
    }

    private void ClickHere()
    {
        for (int clicks = random.Next(6) == 0 ? 2 : 1; clicks > 0; clicks--)
        {
            Note($"click {UiEvents.UnderPointer?.Path} at {Device.Input.Pointer}");
            Device.Input.Press(Key.LeftButton);
            Step(random.Next(4));
            Device.Input.Release(Key.LeftButton);
            Step();
        }
    }

    private void DragWidget()
    {
        FindWidget();
        DragFromHere();
    }

    private void DragAnywhere()
    {
        Device.Input.Pointer = AnyPoint();
        Step();
        DragFromHere();
    }

    /// <summary>Now and then something else happens before the button comes up.</summary>
    private void DragFromHere()
    {
        (Vector2 from, Vector2 to, int steps) = (Device.Input.Pointer, AnyPoint(), random.Next(1, 10));
        Note($"drag {UiEvents.UnderPointer?.Path} from {from} to {to}");
        Device.Input.Press(Key.LeftButton);
        Step();
        for (int i = 1; i <= steps; i++)
        {
            Device.Input.Pointer = from + (to - from) * i / steps;
            Step();
        }
        if (random.Next(8) == 0)
            Pick<Action>([PressEscape, PressKeys, TurnWheel, Resize, Minimise, SpoilConnection, Wait])();
        Pause();
        Note("release");
        Device.Input.Release(Key.LeftButton);
        Step();
    }

    private void TurnWheel()
    {
        Device.Input.Wheel = random.Next(-5, 6) * 0.1f;
        Note($"wheel {Device.Input.Wheel}");
    }

    private void PressEscape()
    {
        Note("Escape");
        Stroke(Key.Escape);
    }

    private void PressKeys()
    {
        (Key first, Key second) = (Pick(keys), Pick(keys));
        Note($"keys {first} and {second}");
        Device.Input.Press(first);
        Stroke(second);
        Device.Input.Release(first);
    }

    private void Type()
    {
        Rune[] typed = random.GetItems<Rune>([.. Characters.EnumerateRunes()], random.Next(1, 30));
        Note($"type {string.Concat(typed)}");
        Device.Input.Typed.AddRange(typed);
    }

    /// <summary>Sometimes for long, so that marches arrive and battles end.</summary>
    private void Wait()
    {
        int frames = random.Next(random.Next(8) == 0 ? 900 : 90);
        Note($"wait {frames} frames");
        Step(frames);
    }

    private void Resize()
    {
        (Device.Width, Device.Height) = (random.Next(640, 2600), random.Next(360, 1500));
        Note($"resize to {Device.Width} by {Device.Height}");
    }

    /// <summary>The server goes on, and the first frame afterwards is as long as the absence.</summary>
    private void Minimise()
    {
        float absence = Pick(absences);
        Note($"minimise for {absence} s");
        Game.Pause(true);
        Pass(absence);
        Game.Pause(false);
        RunFrame(absence);
    }

    /// <summary>At once, or in the middle of the next requests or responses; a second cut hits the reconnect.</summary>
    private void SpoilConnection()
    {
        (int cuts, bool hitsResponses, double part) = (Pick([0, 0, 1, 1, 1, 2]), random.Next(2) == 0, Pick([0, 0.5, 1]));
        if (cuts == 0)
        {
            Note("cut the connection");
            Relay.CutAll();
            return;
        }
        Note($"cut the next {cuts} {(hitsResponses ? "responses or pushes" : "requests")} after {part} of their bytes");
        Relay.Tamper = frame =>
        {
            if (frame.IsFromServer == hitsResponses && cuts-- > 0)
                frame.CutAfter = part;
        };
    }

    private void DelayRequests()
    {
        Note("requests are delayed");
        Relay.HoldsRequests = true;
    }
}
