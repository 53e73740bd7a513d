namespace Orvane;

/// <summary>
/// The open list of a search: a heap in which each entry has four children. Between equal costs adding prefers the node
/// farther from the start and removing the nearer one: replayed battles walk the ways that follow from that.
/// </summary>
internal sealed class BinaryHeapM
{
    private const int D = 4;
    private const int MostEntries = 1 << 18;
    private const float GrowthFactor = 2;

    private Entry[] binaryHeap = new Entry[128];

    public int numberOfItems { get; private set; }

    public void Clear() => numberOfItems = 0;

    /// <summary>Adds a cell. Its position in the heap follows from what it costs now, even if it becomes cheaper later.</summary>
    public void Add(PathNode[] nodes, int cell, uint f)
    {
        if (numberOfItems == binaryHeap.Length)
            Grow();
        Entry[] heap = binaryHeap;
        uint g = nodes[cell].G;
        int place = numberOfItems++;
        while (place > 0)
        {
            int above = (place - 1) / D;
            Entry parent = heap[above];
            if (f > parent.F || f == parent.F && g <= nodes[parent.cell].G)
                break;
            heap[place] = parent;
            place = above;
        }
        heap[place] = new(f, cell);
    }

    /// <summary>Takes the cell with the lowest cost.</summary>
    public int Remove(PathNode[] nodes)
    {
        Entry[] heap = binaryHeap;
        int best = heap[0].cell;
        int count = --numberOfItems;
        Entry sinking = heap[count];
        int place = 0;
        while (true)
        {
            Entry least = sinking;
            int leastPlace = place;
            int first = place * D + 1;
            int end = Math.Min(first + D, count);
            for (int child = first; child < end; child++)
            {
                Entry entry = heap[child];
                if (entry.F < least.F || entry.F == least.F && nodes[entry.cell].G < nodes[least.cell].G)
                    (least, leastPlace) = (entry, child);
            }
            if (leastPlace == place)
                break;
            heap[place] = least;
            place = leastPlace;
        }
        heap[place] = sinking;
        return best;
    }

    private void Grow()
    {
        int size = Math.Max(binaryHeap.Length + D, Engine.Maths.Round(binaryHeap.Length * GrowthFactor));
        if (size > MostEntries)
        {
            throw new InvalidOperationException(
                "Binary Heap Size really large (2^18). A heap size this large is probably the cause of pathfinding " +
                "running in an infinite loop. \nRemove this check (in BinaryHeap) if you are sure that it is not caused " +
                "by a bug");
        }
        Array.Resize(ref binaryHeap, size);
    }

    private readonly record struct Entry(uint F, int cell);
}
