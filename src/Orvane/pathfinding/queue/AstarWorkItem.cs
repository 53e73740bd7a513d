namespace Orvane;

/// <summary>A change of the graphs that waits until no search is running.</summary>
/// <param name="init">Runs once, before the first update.</param>
/// <param name="update">
/// Runs each frame until it returns true. Its argument says that the change must be finished now. Null: the item is done after
/// <paramref name="init"/>.
/// </param>
public readonly record struct AstarWorkItem(Action? init, Func<bool, bool>? update)
{
    public AstarWorkItem(Func<bool, bool>? update) : this(null, update)
    {
    }
}
