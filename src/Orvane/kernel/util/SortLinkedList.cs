using System.Diagnostics.CodeAnalysis;

namespace Orvane;

/// <summary>
/// A list kept in order, with a cursor to read it. Equal elements stay in the order added; without a comparison, the
/// newest comes first.
/// </summary>
public class SortLinkedList<T>
{
    private CompareCallBack? compareCallBack;
    private SortLinkedNode<T>? next;

    /// <summary>Returns a negative, zero or positive number when the first sorts before, with or after the second.</summary>
    public delegate int CompareCallBack(T first, T second);

    public int Count { get; private set; }

    public SortLinkedNode<T>? Fornt { get; private set; }

    public void Add(T data)
    {
        Count++;
        var node = new SortLinkedNode<T>(data, compareCallBack);
        Fornt = Fornt is null ? node : Fornt.Add(node);
    }

    /// <summary>Holds for elements added from now on; earlier ones keep theirs.</summary>
    public void SetCompareCallback(CompareCallBack? comparison) => compareCallBack = comparison;

    public void ResetNext() => next = null;

    /// <summary>Reads the next element. After the last one it stays false until <see cref="ResetNext"/>.</summary>
    public bool Next([MaybeNullWhen(false)] out T data)
    {
        SortLinkedNode<T>? following = next is null ? Fornt : next.Next;
        if (following is null)
        {
            data = default;
            return false;
        }
        next = following;
        data = following.Data;
        return true;
    }

    /// <summary>Drops the elements and the comparison.</summary>
    public void Clear()
    {
        for (SortLinkedNode<T>? node = Fornt; node is not null;)
        {
            SortLinkedNode<T>? following = node.Next;
            node.Clear();
            node = following;
        }
        compareCallBack = null;
        Fornt = null;
        next = null;
        Count = 0;
    }
}
