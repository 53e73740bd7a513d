namespace Qorlith;

/// <summary>An object pool with stable indices; all items can be released in one step.</summary>
public class FastPool<T> where T : class, IFastPool, new()
{
    /// <summary>Items by index; a slot keeps its item when it is free again.</summary>
    public T?[] innerArray = [];

    public bool[] arrayAllocation = [];

    /// <summary>The first slot that has never been used since the last clearing.</summary>
    public int PeakCount;

    public FastStack<int> OpenSlots = new();

    private int Capacity;

    public FastPool() : this(FastStack<T>.DefaultCapacity)
    {
    }

    public FastPool(int capacity)
    {
        Capacity = capacity;
        Initialize();
    }

    /// <summary>Items that are handed out.</summary>
    public int Count { get; private set; }

    public T Claim() => _ClaimAt(OpenSlots.Count > 0 ? OpenSlots.Pop() : PeakCount++);

    public T _ClaimAt(int index)
    {
        CheckCapacity(index + 1);
        arrayAllocation[index] = true;
        T item = innerArray[index] ??= new T { poolIndex = index };
        Count++;
        item.OnReset();
        return item;
    }

    /// <returns>False when the item was free already.</returns>
    public bool Release(T item)
    {
        int index = item.poolIndex;
        if (index < 0 || !arrayAllocation[index])
            return false;
        ReleaseAt(index);
        return true;
    }

    public void ReleaseAt(int index)
    {
        OpenSlots.Add(index);
        arrayAllocation[index] = false;
        Count--;
    }

    public void FastClear()
    {
        Array.Clear(arrayAllocation);
        OpenSlots.FastClear();
        Count = 0;
        PeakCount = 0;
    }

    /// <summary>Drops the items. The pool can't be used afterwards.</summary>
    public void Destroy()
    {
        innerArray = [];
        FastClear();
    }

    internal void Initialize()
    {
        innerArray = new T[Capacity];
        arrayAllocation = new bool[Capacity];
        Count = 0;
        PeakCount = 0;
    }

    internal void CheckCapacity(int min)
    {
        if (min < Capacity)
            return;
        Capacity = Math.Max(Capacity * 2, min);
        Array.Resize(ref innerArray, Capacity);
        Array.Resize(ref arrayAllocation, Capacity);
    }
}
