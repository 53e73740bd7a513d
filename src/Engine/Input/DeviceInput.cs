using System.Text;

namespace Engine;

/// <summary>
/// The input since the previous frame, as the device reports it. <see cref="Game.Input"/> has that of the current frame. Scripts
/// can't press keys: that would paste the clipboard into a text input of theirs.
/// </summary>
public sealed class DeviceInput
{
    /// <summary>In window pixels from the lower left corner.</summary>
    public Vector2 Pointer { get; set; }

    /// <summary>The mouse has left the window; <see cref="Pointer"/> keeps its last position.</summary>
    public bool IsPointerOutside { get; set; }

    /// <summary>The pointer's position at the last left button press: by the end of the frame it may have moved on.</summary>
    public Vector2 PressedAt { get; private set; }

    /// <summary>The same for the release.</summary>
    public Vector2 ReleasedAt { get; private set; }

    /// <summary>
    /// The left button was last released by the system, not by the player: the window had lost the focus. That is neither a click
    /// nor a drop.
    /// </summary>
    public bool IsReleaseCancelled { get; private set; }

    /// <summary>0.1 for each notch, up is positive.</summary>
    public float Wheel { get; set; }

    [NotForScripts]
    public HashSet<Key> Held { get; } = [];

    /// <summary>Includes keys that are already released: a quick tap may begin and end between two frames.</summary>
    public HashSet<Key> Pressed { get; } = [];

    public HashSet<Key> Released { get; } = [];

    /// <summary>The characters typed, after keyboard layout and input language.</summary>
    public List<Rune> Typed { get; } = [];

    /// <summary>The key presses in order: a fast typist may press several between two frames.</summary>
    [NotForScripts]
    public List<KeyStroke> Strokes { get; } = [];

    /// <summary>
    /// Whether Shift is held. While a control handles a key, it is whether Shift was held with that key: a fast typist has
    /// released both by then.
    /// </summary>
    public bool HoldsShift => CurrentStroke?.WithShift ?? IsHeld(Key.LeftShift, Key.RightShift);

    /// <summary>The same for Control, or Command on machines that have it.</summary>
    public bool HoldsControl => CurrentStroke?.WithControl ?? IsHeld(Key.LeftControl, Key.RightControl) || IsHeld(Key.LeftCommand, Key.RightCommand);

    /// <summary>The touches on the screen, including those that have just ended.</summary>
    public List<Touch> Touches { get; } = [];

    /// <summary>The accelerometer's reading in multiples of gravity; zero on machines without one.</summary>
    public Vector3 Acceleration { get; set; }

    /// <summary>The stroke that is being dispatched to controls.</summary>
    internal KeyStroke? CurrentStroke { get; set; }

    /// <summary>Whether the key is down.</summary>
    public bool IsHeld(Key key) => Held.Contains(key);

    /// <summary>Whether the key went down in this frame.</summary>
    public bool WasPressed(Key key) => Pressed.Contains(key);

    [NotForScripts]
    public void Press(Key key) => Press(key, Pointer);

    /// <param name="key">A key or a mouse button.</param>
    /// <param name="at">Where the pointer was at that moment.</param>
    [NotForScripts]
    public void Press(Key key, Vector2 at)
    {
        if (!Held.Add(key))
            return;
        Pressed.Add(key);
        if (key == Key.LeftButton)
            PressedAt = at;
        Strokes.Add(new(key, Typed.Count, HoldsShift, HoldsControl));
    }

    /// <param name="key">A key or a mouse button.</param>
    /// <param name="isCancelled">The system released it.</param>
    public void Release(Key key, bool isCancelled = false)
    {
        if (!Held.Remove(key))
            return;
        Released.Add(key);
        if (key == Key.LeftButton)
            (ReleasedAt, IsReleaseCancelled) = (Pointer, isCancelled);
    }

    public void Clear()
    {
        Held.Clear();
        Touches.Clear();
        ClearEvents();
    }

    /// <summary>Clears the frame's events, but keeps held state.</summary>
    public void ClearEvents()
    {
        Wheel = 0;
        Pressed.Clear();
        Released.Clear();
        Typed.Clear();
        Strokes.Clear();
    }

    [NotForScripts]
    public void CopyFrom(DeviceInput other)
    {
        Clear();
        (Pointer, IsPointerOutside) = (other.Pointer, other.IsPointerOutside);
        (PressedAt, ReleasedAt, IsReleaseCancelled) = (other.PressedAt, other.ReleasedAt, other.IsReleaseCancelled);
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
