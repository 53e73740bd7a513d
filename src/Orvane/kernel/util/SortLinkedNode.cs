namespace Orvane;

/// <summary>An element of a <see cref="SortLinkedList{T}"/>.</summary>
public class SortLinkedNode<T>(T data, SortLinkedList<T>.CompareCallBack? compareCallBack)
{
    public T Data { get; private set; } = data;
    public SortLinkedNode<T>? Next { get; private set; }
    public SortLinkedNode<T>? Prev { get; private set; }

    /// <summary>An element made without a comparison sorts after every other.</summary>
    public int CompareTo(SortLinkedNode<T> other) => compareCallBack?.Invoke(Data, other.Data) ?? 1;

    /// <summary>Puts a node in front of the first one, from here on, that sorts after it.</summary>
    /// <returns>The node that now stands where this one stood.</returns>
    public SortLinkedNode<T> Add(SortLinkedNode<T> node)
    {
        SortLinkedNode<T> place = this;
        while (place.CompareTo(node) <= 0)
        {
            if (place.Next is null)
            {
                place.Next = node;
                node.Prev = place;
                return this;
            }
            place = place.Next;
        }
        node.Next = place;
        node.Prev = place.Prev;
        if (place.Prev is not null)
            place.Prev.Next = node;
        place.Prev = node;
        return place == this ? node : this;
    }

    /// <summary>Lets go of the element and its neighbours.</summary>
    public void Clear()
    {
        Data = default!;
        Next = null;
        Prev = null;
    }
}
