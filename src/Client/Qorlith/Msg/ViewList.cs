namespace Qorlith;

/// <summary>
/// Views in the order of the simulation's entities, which are renumbered whenever one of them goes. An entity whose view
/// couldn't be made keeps its position, so that those behind it stay aligned.
/// </summary>
internal sealed class ViewList<T> where T : class
{
    private readonly List<(T? View, bool IsRemoved)> entries = [];

    public int Count => entries.Count;

    /// <summary>Null outside the list and at an empty position. Setting a position beyond the end extends the list.</summary>
    public T? this[int index]
    {
        get => (uint)index < (uint)entries.Count ? entries[index].View : null;
        set
        {
            Extend(index + 1);
            entries[index] = (value, false);
        }
    }

    /// <summary>Empties a position. The others keep their indices until <see cref="CloseGaps"/>.</summary>
    public void MarkRemoved(int index)
    {
        if ((uint)index < (uint)entries.Count)
            entries[index] = (null, true);
    }

    public void CloseGaps() => entries.RemoveAll(static entry => entry.IsRemoved);

    /// <summary>Appends empty positions until there are so many.</summary>
    public void Extend(int count)
    {
        while (entries.Count < count)
            entries.Add(default);
    }

    public void Clear() => entries.Clear();
}
