/*
 * Plays the client at random for a number of seconds and fails on the first unexpected warning or
 * error in the log. Act draws one kind of action by weight, and nearly everything it does goes
 * through Do, which notes the action, runs it and lets a random number of frames pass. After each
 * action the log is read, so a failure lists the actions that led up to it together with the seed.
 * At the end the client is brought home and must still answer a click.
 */
using System.Diagnostics;
using System.Globalization;
using System.Text;

namespace Client.Tests;

/// <summary>
/// A player without a plan. The same seed does the same things, for as long as it is let: see ARCHITECTURE.md for longer runs
/// and other seeds.
/// </summary>
public class RandomPlayerTests : WholeClientTest
{
    private const int ToldActions = 40;

    /// <summary>Who types nonsense into the console is told so there, and the developers' menu has buttons that fail and warn.</summary>
    private static readonly string[] expected =
        ["console:", "This error was asked for.", "last send bytes", "last receive bytes", "last reponse time"];

    /// <summary>
    /// Mixes quotes, brackets, a tab and several scripts. The last character takes two UTF-16
    /// units, which is why Type picks runes and not chars.
    /// </summary>
    private const string Characters = "aZ09 .-+[](){}\"'\\%\tßéя中字ف🙂";

    /// <summary>
    /// A key listed more often is drawn more often: Escape has 3 of the 22 places.
    /// </summary>
    private static readonly Key[] keys =
    [
        Key.Escape, Key.Escape, Key.Escape, Key.Enter, Key.Tab, Key.Backspace, Key.Delete, Key.Left, Key.Right, Key.Up, Key.Down, Key.Home, Key.End,
        Key.BackQuote, Key.F5, Key.L, Key.A, Key.C, Key.V, Key.X, Key.LeftControl, Key.LeftShift,
    ];

    private static readonly int seed = Setting("TARSK_RANDOM_SEED", 1);

    /// <summary>
    /// All choices come from this one sequence. An extra draw anywhere shifts all that follow, so a
    /// known seed then plays a different game.
    /// </summary>
    private readonly Random chance = new(seed);
    private readonly Queue<string> actions = [];

    [Fact]
    public void NothingThatAPlayerDoesLeavesAnErrorInTheLog()
    {
        var watch = Stopwatch.StartNew();
        int seconds = Setting("TARSK_RANDOM_SECONDS", 10);
        using LogCapture log = Log.Capture();
        StartClient();
        // The time is looked at only between actions, so the last one may run past the limit.
        while (watch.Elapsed.TotalSeconds < seconds)
        {
            Act();
            // Taking the lines also removes them, so each round judges only what its own action
            // and the frames after it have logged.
            string problems = string.Join('\n', log.Take().Where(IsUnexpected).Select(static line => $"{line.Text}\n{line.Stack}"));
            TakeProblems();
            Assert.True(problems.Length == 0, $"{problems}\nSeed {seed}, after:\n{string.Join('\n', actions)}");
        }
        CheckThatThePlayerCanGoOn();
    }

    /// <summary>Nothing lies over the city's screen for ever, and it still answers.</summary>
    private void CheckThatThePlayerCanGoOn()
    {
        (Device.Width, Device.Height) = (1280, 720);
        if (Main.Instance.IsInBattleState())
            Main.Instance.ChangeGameState(GameStateMain.Instance, "", null);
        foreach (string menu in Menus.menuList.Keys.Where(static menu => menu != "MainCityUI"))
            Menus.CloseMenu(menu);
        // About a second for the change of state and the closing menus to finish before the click.
        Frames(30);
        Click("MainCityUI", "options");
        Assert.NotNull(Menus.FindMenu("Options"));
        TakeProblems();
    }

    /// <summary>
    /// A variable that is unset, isn't a number or doesn't fit an int gives the usual value. Zero
    /// is accepted: with 0 seconds only the final check runs.
    /// </summary>
    private static int Setting(string name, int usual) =>
        int.TryParse(Environment.GetEnvironmentVariable(name), CultureInfo.InvariantCulture, out int value) ? value : usual;

    /// <summary>
    /// It is enough that a line contains one of the expected texts, with the same upper and lower
    /// case. A short text added to that list could hide real errors.
    /// </summary>
    private static bool IsUnexpected(LogLine line) => line.Level != LogLevel.Info && !expected.Any(line.Text.Contains);

    private void Act()
    {
        switch (chance.Next(100))
        {
            // The limits add up, so each share is the difference to the one before: 35 in 100 for
            // pressing, 15 for dragging, 10 for the wheel and so on.
            case < 35:
                PressSomething();
                break;
            case < 50:
                Move(new(chance.Next(Device.Width), chance.Next(Device.Height)));
                HoldAndMove();
                break;
            case < 60:
                Do($"wheel", () => Device.Input.Wheel = chance.Next(-5, 6) * 0.1f);
                break;
            case < 75:
                TapKeys();
                break;
            case < 82:
                Type();
                break;
            // In battle this guard fails, and 82 to 93 fall through to the next case. Resizing
            // then has 16 chances in 100 instead of 4.
            case < 94 when !Main.Instance.IsInBattleState():
                ChangeMenu();
                break;
            case < 98:
                Resize();
                break;
            default:
                ChangeLife();
                break;
        }
        // Any action may have ended the game or the connection. Without this the remaining time
        // would be spent on a client that has quit or sits at the login.
        if (Game.HasQuit)
            Do("restart", RestartClient);
        else if (NetworkManager.instance.state == NetworkManager.EState.eState_Idel)
            Do("sign in", SignIn);
    }

    /// <summary>Lets some frames pass afterwards, or none: things also happen at once.</summary>
    private void Do(string name, Action action)
    {
        // Noted before it runs, so that an action that throws is in the list as well.
        actions.Enqueue(name);
        if (actions.Count > ToldActions)
            actions.Dequeue();
        action();
        // One time in four up to 39 frames pass, otherwise none to two. About one frame in 50
        // lasts 1.5 seconds, like a hitch, and quitting ends the loop early.
        for (int i = chance.Next(4) == 0 ? chance.Next(40) : chance.Next(3); i > 0 && !Game.HasQuit; i--)
            Frame(chance.Next(50) == 0 ? 1.5f : 1 / 30f);
    }

    /// <summary>The server works in real time: a client that raced ahead of it would time out.</summary>
    private static void Frame(float seconds) => Game.Frame(IsWaitingForServer ? 0.001f : seconds);

    private void Move(Vector2 to) => Do($"point to {to}", () => Device.Input.Pointer = to);

    /// <summary>Mostly on what can be clicked: it is rarely met by chance.</summary>
    private void PressSomething()
    {
        List<BoxCollider> objects = Game.SceneGraph.FindComponents<BoxCollider>();
        // With no collider in the scene, or no camera for the chosen one, the press happens
        // wherever the pointer is.
        if (objects.Count > 0 && objects[chance.Next(objects.Count)] is var obj && CameraOf(obj.Owner) is { } camera)
        {
            Vector3 point = camera.ToScreen(obj.Owner.ToWorldPoint(obj.Center));
            actions.Enqueue($"to {obj.Owner.Path}");
            Move(new(point.X, point.Y));
        }
        Do("press", () => Device.Input.Press(Key.LeftButton));
        Do("release", () => Device.Input.Release(Key.LeftButton));
    }

    private void HoldAndMove()
    {
        Do("press", () => Device.Input.Press(Key.LeftButton));
        // Counts down to 0 inclusive, so there are one to six moves. The steps add up and may
        // carry the pointer out of the window.
        for (int i = chance.Next(6); i >= 0; i--)
            Move(Device.Input.Pointer + new Vector2(chance.Next(-200, 201), chance.Next(-200, 201)));
        Do("release", () => Device.Input.Release(Key.LeftButton));
    }

    private void TapKeys()
    {
        Key first = keys[chance.Next(keys.Length)], second = keys[chance.Next(keys.Length)];
        // Both keys are down during the same frames, which lets pairs such as LeftControl and V
        // work as shortcuts. The two may also be the same key.
        Do($"keys {first} {second}", () =>
        {
            Device.Input.Press(first);
            Device.Input.Press(second);
        });
        // No frame passes between this and the next release, unlike after the press.
        Device.Input.Release(first);
        Do("let go", () => Device.Input.Release(second));
    }

    private void Type()
    {
        Rune[] all = [.. Characters.EnumerateRunes()];
        // Drawn before Do is called, so that the note shows exactly the 1 to 29 characters that
        // are typed.
        Rune[] typed = [.. Enumerable.Range(0, chance.Next(1, 30)).Select(_ => all[chance.Next(all.Length)])];
        Do($"type {string.Concat(typed)}", () => Device.Input.Typed.AddRange(typed));
    }

    private void ChangeMenu()
    {
        // Sorted, so that the same draw picks the same menu whatever order the dictionary has.
        string menu = Menus.menuList.Keys.Order().ElementAt(chance.Next(Menus.menuList.Count));
        bool isTop = chance.Next(3) == 0;
        // A message box needs a text and handlers, so it is asked for in its own way instead of by
        // name.
        if (menu == "MessageBox")
            Do("ask", static () => Menus.MessageBox("Really?", static () => { }, static () => { }, null, null));
        else if (chance.Next(2) == 0)
            Do($"open {menu} {isTop}", () => Menus.CreateMenu(menu, isTop));
        // Nothing closes the city's own screen while the player is at home.
        else if (menu != "MainCityUI")
            Do($"close {menu}", () => Menus.CloseMenu(menu));
    }

    private void Resize()
    {
        (int width, int height) = (chance.Next(640, 2600), chance.Next(360, 1500));
        Do($"resize to {width} {height}", () => (Device.Width, Device.Height) = (width, height));
    }

    private void ChangeLife()
    {
        // When the guard of case 0 fails, the draw goes to the default, so minimising has three
        // chances in five in the city and four elsewhere.
        switch (chance.Next(5))
        {
            // On the way back to the start there is no city to leave.
            case 0 when Main.Instance.IsInMainState():
                Do("leave the city and come back", static () =>
                {
                    Main.Instance.ChangeGameState(GameStateNull.Instance, "", null);
                    // The empty state gets two frames of its own, so that the city is really left
                    // before it is entered again.
                    Frames(2);
                    Main.Instance.ChangeGameState(GameStateMain.Instance, "", null);
                });
                break;
            case 1:
                Do("back to the login", NetworkManager.instance.BackToLogin);
                break;
            default:
                Do("minimise", static () =>
                {
                    Game.Pause(true);
                    Game.Pause(false);
                });
                break;
        }
    }
}
