using System.Collections;

namespace Qorlith;

/// <summary>A ring buffer: when it is full, a new item replaces the oldest. Index 0 is the oldest.</summary>
public class CircularBuffer<T> : IList<T>
{
    private readonly T?[] _buffer;

    /// <summary>The write position, counted without wrapping; its slot is the remainder by the capacity.</summary>
    private int _position;

    private long _version;

    public CircularBuffer(int capacity)
    {
        if (capacity <= 0)
            throw new ArgumentException("Must be greater than zero", nameof(capacity));
        Capacity = capacity;
        _buffer = new T[capacity];
    }

    public int Capacity { get; }
    public int Count { get; private set; }
    public bool IsReadOnly => false;

    /// <summary>Reading gives an item; writing puts one in before it, as <see cref="Insert"/> does.</summary>
    public T this[int index]
    {
        get
        {
            Check(index, Count - 1);
            return _buffer[Place(index)]!;
        }
        set => Insert(index, value);
    }

    public void Add(T item)
    {
        _buffer[_position % Capacity] = item;
        MoveOn();
        if (Count < Capacity)
            Count++;
        _version++;
    }

    /// <summary>Puts an item before another. In a full buffer the newest makes room; at the end it is <see cref="Add"/>.</summary>
    public void Insert(int index, T item)
    {
        Check(index, Count);
        if (index == Count)
        {
            Add(item);
            return;
        }
        for (int i = Math.Min(Count, Capacity - 1); i > index; i--)
            _buffer[Place(i)] = _buffer[Place(i - 1)];
        _buffer[Place(index)] = item;
        if (Count < Capacity)
        {
            Count++;
            MoveOn();
        }
        _version++;
    }

    public void RemoveAt(int index)
    {
        Check(index, Count - 1);
        for (int i = index; i < Count - 1; i++)
            _buffer[Place(i)] = _buffer[Place(i + 1)];
        _buffer[Place(Count - 1)] = default;
        _position--;
        Count--;
        _version++;
    }

    public int IndexOf(T item)
    {
        for (int i = 0; i < Count; i++)
        {
            T? entry = _buffer[Place(i)];
            if (item is null ? entry is null : item.Equals(entry))
                return i;
        }
        return -1;
    }

    public bool Contains(T item) => IndexOf(item) >= 0;

    public bool Remove(T item)
    {
        int index = IndexOf(item);
        if (index >= 0)
            RemoveAt(index);
        return index >= 0;
    }

    public void Clear()
    {
        Array.Clear(_buffer);
        _position = 0;
        Count = 0;
        _version++;
    }

    public void CopyTo(T[] array, int arrayIndex)
    {
        for (int i = 0; i < Count; i++)
            array[arrayIndex + i] = _buffer[Place(i)]!;
    }

    public IEnumerator<T> GetEnumerator()
    {
        long version = _version;
        for (int i = 0; i < Count; i++)
        {
            if (version != _version)
                throw new InvalidOperationException("Collection changed");
            yield return _buffer[Place(i)]!;
        }
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private static void Check(int index, int last)
    {
        if (index < 0 || index > last)
            throw new IndexOutOfRangeException();
    }

    private int Place(int index) => (index + _position - Count) % Capacity;

    /// <summary>Advances by one; before overflowing it goes back by whole laps, which changes no slot.</summary>
    private void MoveOn()
    {
        if (++_position == int.MaxValue)
            _position = _position % Capacity + Capacity;
    }
}
