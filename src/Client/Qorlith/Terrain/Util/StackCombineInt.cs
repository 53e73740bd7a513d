namespace Qorlith;

/// <summary>The free slots of a batch or pool: a stack that never grows.</summary>
public class StackCombineInt(int capacity)
{
    private int[] mValue = new int[capacity];

    public int Max { get; private set; } = capacity;
    public int Count { get; private set; }

    public int this[int i] => mValue[i];

    /// <summary>One that holds every slot; the highest is handed out first.</summary>
    public static StackCombineInt Filled(int capacity)
    {
        var slots = new StackCombineInt(capacity);
        for (int i = 0; i < capacity; i++)
            slots.Push(i);
        return slots;
    }

    /// <summary>On a full stack it replaces the top.</summary>
    public void Push(int value)
    {
        if (Max <= 0)
            return;
        Count = Math.Min(Count + 1, Max);
        mValue[Count - 1] = value;
    }

    /// <returns>-1 when it is empty.</returns>
    public int Pop()
    {
        if (Count == 0)
            return -1;
        int value = mValue[--Count];
        mValue[Count] = -1;
        return value;
    }

    public void Clear() => Count = 0;

    public void Destroy() => (mValue, Max, Count) = ([], -1, 0);
}
