namespace Engine;

public enum GridSorting
{
    /// <summary>As they stand in the tree.</summary>
    None,

    ByName,

    /// <summary>By <see cref="Grid.Order"/>, or a class of its own.</summary>
    Custom,
}
