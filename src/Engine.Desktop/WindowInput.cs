using System.Text;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Collects keys and mouse between two frames: the window is asked several times in one.</summary>
internal sealed class WindowInput
{
    private const float WheelNotch = 0.1f;

    private static readonly Key[] keys = [.. Enum.GetValues<Key>().Where(static key => key < Key.LeftButton)];

    private readonly DeviceInput collected = new();

    public void Poll(int windowHeight)
    {
        System.Numerics.Vector2 mouse = Raylib.GetMousePosition();
        collected.Pointer = new(mouse.X, windowHeight - 1 - mouse.Y);
        collected.Wheel += Raylib.GetMouseWheelMove() * WheelNotch;
        // Our keys have the window library's numbers. It keeps a list of those that went down, for they may be up again.
        for (int key = Raylib.GetKeyPressed(); key != 0; key = Raylib.GetKeyPressed())
            collected.Press((Key)key);
        foreach (Key key in keys)
            Note(key, Raylib.IsKeyDown((KeyboardKey)key));
        Note(Key.LeftButton, Raylib.IsMouseButtonDown(MouseButton.Left));
        Note(Key.RightButton, Raylib.IsMouseButtonDown(MouseButton.Right));
        Note(Key.MiddleButton, Raylib.IsMouseButtonDown(MouseButton.Middle));
        for (int character = Raylib.GetCharPressed(); character != 0; character = Raylib.GetCharPressed())
        {
            if (Rune.TryCreate(character, out Rune rune))
                collected.Typed.Add(rune);
        }
    }

    /// <summary>Hands over what has come together, and begins anew.</summary>
    public void MoveTo(DeviceInput into)
    {
        into.CopyFrom(collected);
        collected.ClearEvents();
    }

    private void Note(Key key, bool isDown)
    {
        if (isDown)
            collected.Press(key);
        else
            collected.Release(key);
    }
}
