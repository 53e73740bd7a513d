namespace Qorlith;

/// <summary>A stack that is emptied in one step and keeps its room. It can lie in a pool itself.</summary>
public class FastStack<T> : IFastPool
{
    public const int DefaultCapacity = 8;

    /// <summary>Elements from <see cref="Count"/> on are stale.</summary>
    public T[] innerArray = [];

    public int Count;
    public int Capacity = DefaultCapacity;

    public FastStack() => Initialize();

    public int poolIndex { get; set; }

    public void Add(T item)
    {
        EnsureCapacity(Count + 1);
        innerArray[Count++] = item;
    }

    public T Pop()
    {
        T item = Peek();
        Count--;
        return item;
    }

    public T Peek() => innerArray[Count - 1];

    public void EnsureCapacity(int min)
    {
        if (Capacity >= min)
            return;
        Capacity = Math.Max(Capacity * 2, min);
        var grown = new T[Capacity];
        Array.Copy(innerArray, grown, Count);
        innerArray = grown;
    }

    public void FastClear() => Count = 0;

    public void OnReset() => FastClear();

    /// <summary>As <see cref="FastClear"/>, and drops the references to its items.</summary>
    public void Clear()
    {
        Initialize();
        Count = 0;
    }

    internal void Initialize() => innerArray = new T[Capacity];
}
