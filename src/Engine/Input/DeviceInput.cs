using System.Text;

namespace Engine;

/// <summary>What the player has done since the frame before, as the device tells it.</summary>
public sealed class DeviceInput
{
    /// <summary>In window pixels from the lower left corner.</summary>
    public Vector2 Pointer { get; set; }

    /// <summary>0.1 for each notch, up is positive.</summary>
    public float Wheel { get; set; }

    public HashSet<Key> Held { get; } = [];

    /// <summary>Also those that are up again: a quick tap may begin and end between two frames.</summary>
    public HashSet<Key> WentDown { get; } = [];

    public HashSet<Key> WentUp { get; } = [];

    /// <summary>The characters typed, as the player's keyboard and language make them.</summary>
    public List<Rune> Typed { get; } = [];

    public void CopyFrom(DeviceInput other)
    {
        Clear();
        Pointer = other.Pointer;
        Wheel = other.Wheel;
        foreach (Key key in other.Held)
            Held.Add(key);
        foreach (Key key in other.WentDown)
            WentDown.Add(key);
        foreach (Key key in other.WentUp)
            WentUp.Add(key);
        Typed.AddRange(other.Typed);
    }

    public void Clear()
    {
        Wheel = 0;
        Held.Clear();
        WentDown.Clear();
        WentUp.Clear();
        Typed.Clear();
    }
}
