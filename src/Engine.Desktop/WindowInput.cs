using System.Text;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Accumulates keyboard and mouse input between frames: the window is polled several times a frame.</summary>
internal sealed class WindowInput
{
    private const float WheelNotch = 0.1f;
    private const int Buttons = 3;
    private const uint MouseButtonUp = 5, TouchDown = 15;

    private static readonly Key[] keys = [.. Enum.GetValues<Key>().Where(static key => key < Key.LeftButton)];

    private readonly DeviceInput collected = new();

    /// <summary>
    /// The buttons that the window lost together with the focus. Once the player lets go of one, its release is reported again.
    /// </summary>
    private readonly bool[] isLost = new bool[Buttons];

    private bool isFocused = true;

    /// <summary>
    /// Polls the window. The library reports only a mouse button's final state since the last poll, which swallows quick clicks;
    /// but it keeps that state twice, for the mouse and for touches. We preset the first to "up" and the second to "down": the
    /// one that has changed then shows which event came last.
    /// </summary>
    public void Poll(int windowHeight)
    {
        for (int button = 0; button < Buttons; button++)
        {
            Play(MouseButtonUp, button);
            Play(TouchDown, button);
        }
        System.Numerics.Vector2 dragBefore = DragVector();
        Raylib.PollInputEvents();
        bool wasFocused = isFocused;
        isFocused = Raylib.IsWindowFocused();
        System.Numerics.Vector2 mouse = Raylib.GetMousePosition();
        collected.Pointer = new(mouse.X, windowHeight - 1 - mouse.Y);
        collected.IsPointerOutside = !Raylib.IsCursorOnScreen();
        collected.Wheel += Raylib.GetMouseWheelMove() * WheelNotch;
        ReadKeysAndCharacters();
        foreach (Key key in keys)
            Note(key, Raylib.IsKeyDown((KeyboardKey)key));
        for (int button = 0; button < Buttons; button++)
        {
            bool isReleased = Raylib.IsMouseButtonReleased((MouseButton)button);
            if (isReleased && isLost[button] && !WasPressedSince(dragBefore, mouse))
            {
                isLost[button] = false;
                continue;
            }
            // A button that is released without having been down was also pressed since the last poll.
            if (isReleased || Raylib.IsMouseButtonPressed((MouseButton)button))
            {
                collected.Press(Key.LeftButton + button, collected.Pointer - MovedSincePress(mouse));
                isLost[button] = isReleased && wasFocused && !isFocused;
            }
            if (isReleased)
                collected.Release(Key.LeftButton + button, isLost[button]);
        }
    }

    /// <summary>Hands over the accumulated input and resets it.</summary>
    public void MoveTo(DeviceInput into)
    {
        into.CopyFrom(collected);
        collected.ClearEvents();
    }

    /// <summary>
    /// The library queues key presses and typed characters separately, without their relative order. So each printable key takes
    /// the next character: Enter must not overtake the end of a word.
    /// </summary>
    private void ReadKeysAndCharacters()
    {
        // Our keys have the window library's numbers.
        for (var key = (Key)Raylib.GetKeyPressed(); key != 0; key = (Key)Raylib.GetKeyPressed())
        {
            // A key that is already down was released in between.
            collected.Release(key);
            collected.Press(key);
            if (Writes(key))
                ReadCharacter();
        }
        while (ReadCharacter())
        {
        }
    }

    private bool Writes(Key key) =>
        key is < Key.Escape or > Key.F12 and < Key.LeftShift and not Key.KeypadEnter && !collected.HoldsControl;

    /// <returns>False when there is none left.</returns>
    private bool ReadCharacter()
    {
        int character = Raylib.GetCharPressed();
        if (Rune.TryCreate(character, out Rune rune) && character != 0)
            collected.Typed.Add(rune);
        return character != 0;
    }

    private static unsafe void Play(uint kind, int button)
    {
        var played = new AutomationEvent { Type = kind };
        played.Params[0] = button;
        Raylib.PlayAutomationEvent(played);
    }

    /// <summary>
    /// In a slow frame the mouse moves on between a press and the next poll. Only the library's gesture recognition keeps where
    /// the press was: as a drag vector, which begins at the window's corner once the button is up.
    /// </summary>
    private static Vector2 MovedSincePress(System.Numerics.Vector2 mouse)
    {
        System.Numerics.Vector2 drag = DragVector();
        return IsFromCorner(drag, mouse) ? default : new(MathF.Round(drag.X), -MathF.Round(drag.Y));
    }

    /// <summary>Whether a button was pressed since the last poll, also when it is up again: that begins a new drag vector.</summary>
    private static bool WasPressedSince(System.Numerics.Vector2 dragBefore, System.Numerics.Vector2 mouse) =>
        DragVector() is var drag && drag != dragBefore && !IsFromCorner(drag, mouse);

    private static bool IsFromCorner(System.Numerics.Vector2 drag, System.Numerics.Vector2 mouse) => (drag - mouse).Length() < 0.5f;

    private static System.Numerics.Vector2 DragVector() =>
        Raylib.GetGestureDragVector() * new System.Numerics.Vector2(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());

    private void Note(Key key, bool isDown)
    {
        if (isDown)
            collected.Press(key);
        else
            collected.Release(key);
    }
}
