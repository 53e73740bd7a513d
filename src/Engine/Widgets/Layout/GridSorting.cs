namespace Engine;

public enum GridSorting
{
    /// <summary>In hierarchy order.</summary>
    None,

    ByName,

    /// <summary>By <see cref="Grid.Order"/>, or a subclass.</summary>
    Custom,
}
