using System.Text;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Collects keys and mouse between two frames: the window is asked several times in one.</summary>
internal sealed class WindowInput
{
    private const float WheelNotch = 0.1f;
    private const int Buttons = 3;
    private const uint MouseButtonDown = 6, TouchUp = 14;

    private static readonly Key[] keys = [.. Enum.GetValues<Key>().Where(static key => key < Key.LeftButton)];

    private readonly DeviceInput collected = new();

    /// <summary>
    /// Asks the window. The library tells only how a mouse button stands after all that happened since it was asked last, which
    /// swallows quick clicks; but it keeps that state twice, for the mouse and for touches. We set the first to "down" and the
    /// second to "up" before: the one that has changed then tells what came last.
    /// </summary>
    public void Poll(int windowHeight)
    {
        for (int button = 0; button < Buttons; button++)
        {
            Play(MouseButtonDown, button);
            Play(TouchUp, button);
        }
        Raylib.PollInputEvents();
        System.Numerics.Vector2 mouse = Raylib.GetMousePosition();
        collected.Pointer = new(mouse.X, windowHeight - 1 - mouse.Y);
        collected.IsPointerOutside = !Raylib.IsCursorOnScreen();
        collected.Wheel += Raylib.GetMouseWheelMove() * WheelNotch;
        ReadKeysAndCharacters();
        foreach (Key key in keys)
            Note(key, Raylib.IsKeyDown((KeyboardKey)key));
        for (int button = 0; button < Buttons; button++)
        {
            if (Raylib.IsMouseButtonPressed((MouseButton)button))
                collected.Press(Key.LeftButton + button);
            if (Raylib.IsMouseButtonReleased((MouseButton)button))
                Click(Key.LeftButton + button);
        }
    }

    /// <summary>Hands over what has come together, and begins anew.</summary>
    public void MoveTo(DeviceInput into)
    {
        into.CopyFrom(collected);
        collected.ClearEvents();
    }

    /// <summary>
    /// The library lists what went down since it was asked last, and what was typed, but not which came first. So each key that
    /// writes takes the next character: Enter must not overtake the end of a word.
    /// </summary>
    private void ReadKeysAndCharacters()
    {
        // Our keys have the window library's numbers.
        for (var key = (Key)Raylib.GetKeyPressed(); key != 0; key = (Key)Raylib.GetKeyPressed())
        {
            // One that is down already has been up in between.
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

    /// <summary>A button has come up; if it wasn't down before, both have happened since.</summary>
    private void Click(Key button)
    {
        collected.Press(button);
        collected.Release(button);
    }

    private void Note(Key key, bool isDown)
    {
        if (isDown)
            collected.Press(key);
        else
            collected.Release(key);
    }
}
