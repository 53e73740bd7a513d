using System.Text;

namespace Engine;

/// <summary>
/// What the player has done since the frame before, as the device tells it. <see cref="Game.Input"/> has that of the
/// current frame.
/// </summary>
public sealed class DeviceInput
{
    /// <summary>In window pixels from the lower left corner.</summary>
    public Vector2 Pointer { get; set; }

    /// <summary>The mouse has left the window; <see cref="Pointer"/> stays where it was seen last.</summary>
    public bool IsPointerOutside { get; set; }

    /// <summary>Where the pointer was when its left button last went down: by the frame's end, a quick hand is elsewhere.</summary>
    public Vector2 PressedAt { get; private set; }

    /// <summary>The same for when it came up.</summary>
    public Vector2 ReleasedAt { get; private set; }

    /// <summary>0.1 for each notch, up is positive.</summary>
    public float Wheel { get; set; }

    public HashSet<Key> Held { get; } = [];

    /// <summary>Also those that are up again: a quick tap may begin and end between two frames.</summary>
    public HashSet<Key> Pressed { get; } = [];

    public HashSet<Key> Released { get; } = [];

    /// <summary>The characters typed, as the player's keyboard and language make them.</summary>
    public List<Rune> Typed { get; } = [];

    /// <summary>The keys that went down, in order: who types fast may do several things between two frames.</summary>
    public List<KeyStroke> Strokes { get; } = [];

    /// <summary>
    /// Whether Shift is held. While a control is told of a key, it is whether it was held with that key: who is quick has let go of
    /// both by then.
    /// </summary>
    public bool HoldsShift => CurrentStroke?.WithShift ?? IsHeld(Key.LeftShift, Key.RightShift);

    /// <summary>The same for Control, or Command on machines that have it.</summary>
    public bool HoldsControl => CurrentStroke?.WithControl ?? IsHeld(Key.LeftControl, Key.RightControl) || IsHeld(Key.LeftCommand, Key.RightCommand);

    /// <summary>Fingers on the screen, those that have just left it among them.</summary>
    public List<Touch> Touches { get; } = [];

    /// <summary>How the device is moved, in multiples of gravity; zero on machines that can't tell.</summary>
    public Vector3 Acceleration { get; set; }

    /// <summary>The stroke of which controls are being told.</summary>
    internal KeyStroke? CurrentStroke { get; set; }

    /// <summary>A key goes down and stays there.</summary>
    /// <summary>Whether the key went down in this frame.</summary>
    public bool WasPressed(Key key) => Pressed.Contains(key);

    public void Press(Key key)
    {
        if (!Held.Add(key))
            return;
        Pressed.Add(key);
        if (key == Key.LeftButton)
            PressedAt = Pointer;
        Strokes.Add(new(key, Typed.Count, HoldsShift, HoldsControl));
    }

    public void Release(Key key)
    {
        if (!Held.Remove(key))
            return;
        Released.Add(key);
        if (key == Key.LeftButton)
            ReleasedAt = Pointer;
    }

    public void Clear()
    {
        Held.Clear();
        Touches.Clear();
        ClearEvents();
    }

    /// <summary>Forgets what has happened, but not what is still so.</summary>
    public void ClearEvents()
    {
        Wheel = 0;
        Pressed.Clear();
        Released.Clear();
        Typed.Clear();
        Strokes.Clear();
    }

    public void CopyFrom(DeviceInput other)
    {
        Clear();
        (Pointer, IsPointerOutside) = (other.Pointer, other.IsPointerOutside);
        (PressedAt, ReleasedAt) = (other.PressedAt, other.ReleasedAt);
        Wheel = other.Wheel;
        Acceleration = other.Acceleration;
        // Not with UnionWith, which allocates.
        foreach (Key key in other.Held)
            Held.Add(key);
        foreach (Key key in other.Pressed)
            Pressed.Add(key);
        foreach (Key key in other.Released)
            Released.Add(key);
        Typed.AddRange(other.Typed);
        Strokes.AddRange(other.Strokes);
        Touches.AddRange(other.Touches);
    }

    private bool IsHeld(Key left, Key right) => Held.Contains(left) || Held.Contains(right);
}
