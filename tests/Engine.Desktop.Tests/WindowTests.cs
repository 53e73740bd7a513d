/*
 * Runs whole games in windows and checks what reaches their components from outside. Each test
 * calls DesktopProgram.Run with a scene of one component, which acts on its own window or counts
 * frames until the game ends; the assertions that follow need Run to have returned by then. What
 * components notice goes into the static list heard, which the two tests that read it clear first.
 */
namespace Engine.Desktop.Tests;

public class WindowTests
{
    private const string Title = "Window test";

    private static readonly List<string> heard = [];

    [Fact]
    public void MinimisingRestoringTapsAndClosingReachTheGame()
    {
        heard.Clear();
        using LogCapture log = Log.Capture();
        DesktopProgram.Run(Title, 640, 360, static _ => new SceneObject("witness").Add<Witness>());

        Assert.Empty(log.Problems);
        // The order is the proof, as each entry up to the quitting sets off the action that leads
        // to the next.
        Assert.Equal(["paused", "back", "right arrow", "right button", "quit", "gone"], heard);
    }

    [Fact]
    public void WhatIsTypedDuringOneFrameKeepsItsOrder()
    {
        heard.Clear();
        DesktopProgram.Run(Typist.Title, 640, 360, static _ => new SceneObject("typist").Add<Typist>());

        Assert.Equal(["hello", "Enter", "nooo", "Backspace", "Backspace", "w"], heard);
    }

    [Fact]
    public void TheGameRunsAtTheRateThatItWants()
    {
        DesktopProgram.Run(Title, 640, 360, static _ => new SceneObject("counter").Add<Counter>());

        // Twenty frames take 0.4 seconds; a busy machine may need longer, never less.
        Assert.InRange(Clock.RealSeconds, 0.37f, 5);
    }

    /// <summary>Goes through a window's life: each step follows when the one before has been observed.</summary>
    private sealed class Witness : Component
    {
        /// <summary>
        /// Null until the third frame. The pause that first needs it is caused by the line after
        /// its creation.
        /// </summary>
        private WindowManager desktop = null!;
        private int frames;

        protected override void OnUpdate()
        {
            if (++frames == 3)
            {
                desktop = new WindowManager(Title);
                desktop.Minimise();
                // No frame runs until the window is back.
                Task.Delay(300).ContinueWith(_ => desktop.Restore());
            }
            if (Game.Input.Pressed.Contains(Key.Right))
            {
                heard.Add("right arrow");
                desktop.ClickRight();
            }
            // The click is over before a frame can see the button held, so press and release must
            // both show up in the same frame.
            if (Game.Input.Pressed.Contains(Key.RightButton) && Game.Input.Released.Contains(Key.RightButton))
            {
                heard.Add("right button");
                desktop.AskToClose();
            }
            // If a step gets lost, the game still ends, and the test fails by its incomplete list.
            if (frames > 300)
                Game.Quit();
        }

        protected override void OnPause(bool paused)
        {
            heard.Add(paused ? "paused" : "back");
            if (!paused)
                desktop.Tap(WindowManager.RightArrow);
        }

        protected override void OnQuit() => heard.Add("quit");

        protected override void OnDestroyed()
        {
            heard.Add("gone");
            desktop.Dispose();
        }
    }

    /// <summary>Types faster than frames pass.</summary>
    private sealed class Typist : Component
    {
        // The window of another test may still be on its way out.
        public const string Title = "Typing test";

        private int frames;

        protected override void OnUpdate()
        {
            DeviceInput input = Game.Input;
            // The number of typed characters already heard. Enter has 5 before it, so "hello" is
            // told first; the first Backspace has 9, which gives "nooo"; the second has 9 too and
            // adds no text; the rest, from 9 to 10, is "w".
            int told = 0;
            foreach (KeyStroke stroke in input.Strokes)
            {
                // Letters are heard through Typed, so keys that come before Escape in the enum are
                // passed over.
                if (stroke.Key < Key.Escape)
                    continue;
                Tell(input, told, stroke.TypedBefore);
                told = stroke.TypedBefore;
                heard.Add(stroke.Key.ToString());
            }
            Tell(input, told, input.Typed.Count);
            if (++frames == 3)
            {
                using var desktop = new WindowManager(Title);
                desktop.Tap('h', 'e', 'l', 'l', 'o', WindowManager.Enter, 'n', 'o', 'o', 'o', WindowManager.Backspace, WindowManager.Backspace, 'w');
            }
            if (frames == 10)
                Game.Quit();
        }

        private static void Tell(DeviceInput input, int from, int to)
        {
            if (from < to)
                heard.Add(string.Concat(input.Typed[from..to]));
        }
    }

    private sealed class Counter : Component
    {
        private int frames;

        protected override void OnUpdate()
        {
            Game.FrameRate = 50;
            // The 21st update ends the 20th interval, and 20 / 50 is 0.4 seconds.
            if (++frames == 21)
                Game.Quit();
        }

        /// <summary>
        /// The rate is static and would otherwise stay at 50 for the tests that follow.
        /// </summary>
        protected override void OnDestroyed() => Game.FrameRate = 30;
    }
}
