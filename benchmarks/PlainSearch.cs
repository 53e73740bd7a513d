/*
 * Finds ways on a grid by A* over flat arrays indexed by cell. The constructor copies each node's
 * links, so later changes to the nodes' flags don't reach it. Find takes the most promising cell
 * from the heap, improves its neighbours and, at the goal, counts the way back through the
 * parents. The arrays are reused between searches and told apart by a search number, so one
 * instance can't run two searches at once.
 */
namespace Benchmarks;

/// <summary>
/// What one would write for a single grid that never changes: arrays and a binary heap, nothing else. The path finder's speed is
/// given as a multiple of it.
/// </summary>
public sealed class PlainSearch
{
    /// <summary>
    /// One byte a cell: bit d is set when the cell can be left in direction d, the same index as in
    /// steps and costs.
    /// </summary>
    private readonly byte[] links;
    private readonly int[] steps;
    private readonly uint[] costs;
    private readonly int width;
    private readonly uint[] fromStart;
    private readonly int[] parents;
    /// <summary>
    /// The search that last wrote a cell's cost and parent. Both count for nothing under another
    /// number, which saves clearing the arrays.
    /// </summary>
    private readonly int[] reached;
    private readonly int[] closed;
    private readonly PriorityHeap open = new();
    private int search;

    public PlainSearch(GridGraph grid)
    {
        width = grid.width;
        links = [.. grid.nodes.Select(node => (byte)node.gridFlags)];
        (steps, costs) = (grid.neighbourOffsets, grid.neighbourCosts);
        (fromStart, parents) = (new uint[links.Length], new int[links.Length]);
        (reached, closed) = (new int[links.Length], new int[links.Length]);
    }

    /// <summary>The number of cells on the way from one cell to another; 0 when there is none.</summary>
    public int Find(int start, int end)
    {
        // Raised before use, so that the zeros of new arrays don't pass for marks of the first
        // search.
        search++;
        open.Clear();
        (fromStart[start], parents[start], reached[start]) = (0, -1, search);
        open.Add(Estimate(start, end), start);
        while (open.TryRemove(out int cell))
        {
            // Tested when the cell is taken out, not when it is found, because a cheaper way to it
            // may turn up while it waits in the heap.
            if (cell == end)
                return CountWay(end);
            // An improved cell is added again instead of being moved within the heap; its older,
            // dearer entries are dropped here.
            if (closed[cell] == search)
                continue;
            closed[cell] = search;
            for (int direction = 0; direction < 8; direction++)
            {
                if ((links[cell] >> direction & 1) == 0)
                    continue;
                // There is no bounds check: cells at the border must have the links that lead off
                // the grid cleared.
                int next = cell + steps[direction];
                uint cost = fromStart[cell] + costs[direction];
                // An equal cost is no improvement either, which keeps needless duplicates out of
                // the heap.
                if (reached[next] == search && fromStart[next] <= cost)
                    continue;
                (fromStart[next], parents[next], reached[next]) = (cost, cell, search);
                open.Add(cost + Estimate(next, end), next);
            }
        }
        return 0;
    }

    private int CountWay(int last)
    {
        int count = 0;
        // The start's parent is -1 and ends the walk. Both ends are counted, so a way from a cell
        // to itself gives 1.
        for (int cell = last; cell >= 0; cell = parents[cell])
            count++;
        return count;
    }

    /// <summary>
    /// The straight line at 1,000 a cell: three cells across and four up give 5,000. A cell's
    /// column is its index modulo the width, its row the quotient.
    /// </summary>
    private uint Estimate(int from, int to)
    {
        double x = (from % width - to % width) * 1000d, z = (from / width - to / width) * 1000d;
        return (uint)Math.Round(Math.Sqrt(x * x + z * z));
    }

    private sealed class PriorityHeap
    {
        private (uint Cost, int Cell)[] entries = new (uint, int)[1024];
        private int count;

        /// <summary>
        /// Keeps the array at the size it has grown to, so later searches seldom allocate.
        /// </summary>
        public void Clear() => count = 0;

        public void Add(uint cost, int cell)
        {
            if (count == entries.Length)
                Array.Resize(ref entries, count * 2);
            int place = count++;
            // Dearer parents slide down into the gap until the new entry's place is found; it is
            // written just once.
            while (place > 0 && entries[(place - 1) / 2].Cost > cost)
            {
                entries[place] = entries[(place - 1) / 2];
                place = (place - 1) / 2;
            }
            entries[place] = (cost, cell);
        }

        public bool TryRemove(out int cell)
        {
            // Read before the count is checked, which works because the array never has length 0.
            // On false the value is a leftover and must not be used.
            cell = entries[0].Cell;
            if (count == 0)
                return false;
            (uint Cost, int Cell) last = entries[--count];
            int place = 0;
            // The last entry fills the gap at the root: the cheaper child moves up until neither
            // child is cheaper than it. A right child may be missing, hence the second bounds
            // check.
            while (place * 2 + 1 < count)
            {
                int child = place * 2 + 1;
                if (child + 1 < count && entries[child + 1].Cost < entries[child].Cost)
                    child++;
                if (entries[child].Cost >= last.Cost)
                    break;
                entries[place] = entries[child];
                place = child;
            }
            entries[place] = last;
            return true;
        }
    }
}
