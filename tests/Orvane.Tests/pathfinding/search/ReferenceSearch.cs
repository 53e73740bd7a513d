/*
 * Finds a way across a grid by A*, as a yardstick for the real search. Find opens the start, then
 * keeps taking the first entry off the heap and opening its neighbours until the target comes out,
 * and Trace follows the parents back. Nothing is cleared between calls, so an instance serves one
 * Find.
 */
namespace Orvane.Tests.PathFinding;

/// <summary>
/// The search in its plainest form: slow and recursive, with a record for each node. Whatever makes the real one faster
/// must not change a single step of a path, or recorded battles run differently.
/// </summary>
internal sealed class ReferenceSearch(GridGraph grid, int enabledTags)
{
    private readonly Dictionary<GridNode, Record> records = [];
    /// <summary>
    /// F is fixed when an entry is added, while G is read from the record as it stands now.
    /// Repricing adds another entry and leaves the old one in place, so a cell can come out, be
    /// counted and be opened more than once.
    /// </summary>
    private readonly List<(uint F, Record Node)> heap = [];
    private Int3 target;

    public int SearchedNodes { get; private set; }

    public List<GridNode> Find(GridNode start, GridNode end)
    {
        target = end.position;
        var current = new Record(start, null, 0) { H = Estimate(start) };
        current.G = start.Penalty;
        records[start] = current;
        if (start == end)
            return [start];
        Open(current);
        SearchedNodes++;
        while (heap.Count > 0)
        {
            current = Remove();
            SearchedNodes++;
            if (current.Node == end)
                return Trace(current);
            Open(current);
        }
        return [];
    }

    private static List<GridNode> Trace(Record last)
    {
        var way = new List<GridNode>();
        for (Record? record = last; record is not null; record = record.Parent)
            way.Insert(0, record.Node);
        return way;
    }

    /// <summary>
    /// A new cell gets a record, a known one may get a cheaper parent. In the last case the cell
    /// being opened is itself improved: with a G of 50 it takes a neighbour of G 20 as its parent
    /// if the step costs 10 and its own penalty is 5, since 35 is less.
    /// </summary>
    private void Open(Record from)
    {
        foreach ((GridNode other, uint cost) in Neighbours(from.Node))
        {
            if (!other.Walkable || (enabledTags >> (int)other.Tag & 1) == 0)
                continue;
            if (!records.TryGetValue(other, out Record? reached))
            {
                records[other] = reached = new(other, from, cost) { H = Estimate(other) };
                reached.G = from.G + cost + other.Penalty;
                Add(reached);
            }
            else if (from.G + cost + other.Penalty < reached.G)
            {
                (reached.Parent, reached.Cost) = (from, cost);
                Reprice(reached);
            }
            else if (reached.G + cost + from.Node.Penalty < from.G)
            {
                (from.Parent, from.Cost) = (reached, cost);
                Reprice(from);
            }
        }
    }

    /// <summary>
    /// The G of a cell is part of the G of those reached through it, so a change is passed on to
    /// its children and theirs.
    /// </summary>
    private void Reprice(Record record)
    {
        record.G = (record.Parent?.G ?? 0) + record.Cost + record.Node.Penalty;
        Add(record);
        foreach ((GridNode other, _) in Neighbours(record.Node))
        {
            if (records.TryGetValue(other, out Record? reached) && reached.Parent == record)
                Reprice(reached);
        }
    }

    private IEnumerable<(GridNode Node, uint Cost)> Neighbours(GridNode node)
    {
        for (int direction = 0; direction < 8; direction++)
        {
            if (grid.GetNeighbourAlongDirection(node, direction) is { } other)
                yield return (other, grid.neighbourCosts[direction]);
        }
    }

    private uint Estimate(GridNode node)
    {
        Int3 way = target - node.position;
        // Squaring as double avoids integer overflow. The narrowing to float and the rounding feed
        // into F, so changing either can change the order of the search.
        return (uint)Math.Round((float)Math.Sqrt((double)way.x * way.x + (double)way.y * way.y + (double)way.z * way.z));
    }

    private void Add(Record record)
    {
        int place = heap.Count;
        heap.Add((record.G + record.H, record));
        while (place > 0)
        {
            // An entry has up to four children: those of place 1 are at 5 to 8, so place 6 is
            // compared with place 1.
            int above = (place - 1) / 4;
            bool rises = heap[place].F < heap[above].F ||
                heap[place].F == heap[above].F && heap[place].Node.G > heap[above].Node.G;
            if (!rises)
                return;
            (heap[place], heap[above]) = (heap[above], heap[place]);
            place = above;
        }
    }

    private Record Remove()
    {
        Record best = heap[0].Node;
        heap[0] = heap[^1];
        heap.RemoveAt(heap.Count - 1);
        for (int place = 0; ;)
        {
            int least = place;
            for (int child = place * 4 + 1; child <= place * 4 + 4 && child < heap.Count; child++)
            {
                // On equal F the lower G moves up here, whereas Add lets the higher G rise. Both
                // rules shape the order in which equal entries come out, so making them agree
                // could change paths.
                if (heap[child].F < heap[least].F ||
                    heap[child].F == heap[least].F && heap[child].Node.G < heap[least].Node.G)
                    least = child;
            }
            if (least == place)
                return best;
            (heap[place], heap[least]) = (heap[least], heap[place]);
            place = least;
        }
    }

    private sealed class Record(GridNode node, Record? parent, uint cost)
    {
        public readonly GridNode Node = node;
        public Record? Parent = parent;
        public uint Cost = cost;
        public uint G;
        public uint H;
    }
}
