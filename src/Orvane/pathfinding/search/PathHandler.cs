using System.Runtime.CompilerServices;

namespace Orvane;

/// <summary>
/// What one receiver needs to search: its open list, and a record for every cell of the world. The records of all grids
/// follow one another in one array, since an extra link may lead into another grid; a cell's index there is its slot.
/// </summary>
public sealed class PathHandler
{
    private readonly BinaryHeapM heap = new();
    private readonly Stack<int> repriced = [];
    private readonly List<GridGraph> grids = [];

    /// <summary>By slot, for records that say <see cref="PathNode.ExtraLink"/>: too rare to make every record larger.</summary>
    private readonly Dictionary<int, (int Parent, uint Cost)> linkSteps = [];

    private PathNode[] nodes = [];
    private GridGraph firstGrid = null!;
    private Path request = null!;

    /// <summary>The search in progress.</summary>
    public ushort pathID { get; private set; }

    public void InitializeForPath(Path p)
    {
        // Ids wrap: after that, old records could pass for those of this search.
        if (pathID >= p.pathID)
            Array.Clear(nodes);
        pathID = p.pathID;
        request = p;
        heap.Clear();
        linkSteps.Clear();
    }

    /// <summary>Records where a search starts, and returns that slot.</summary>
    internal int Begin(GridNode start)
    {
        int slots = 0;
        grids.Clear();
        foreach (NavGraph? graph in request.active.graphs)
        {
            if (graph is not GridGraph grid)
                continue;
            grids.Add(grid);
            slots += grid.cells.Length;
        }
        firstGrid = grids[0];
        if (nodes.Length < slots)
            nodes = new PathNode[slots];
        int slot = SlotOf(start);
        uint cost = request.GetTraversalCost(start);
        nodes[slot] = new() { G = cost, traversalCost = cost, pathID = pathID, direction = PathNode.Start };
        return slot;
    }

    /// <summary>-1 for a node whose grid is no longer in the world.</summary>
    internal int SlotOf(GridNode node)
    {
        int first = 0;
        foreach (GridGraph grid in grids)
        {
            if (grid == node.grid)
                return first + node.nodeInGridIndex;
            first += grid.cells.Length;
        }
        return -1;
    }

    internal GridNode GetNode(int slot)
    {
        (GridGraph grid, int cell) = Locate(slot);
        return grid.nodes[cell];
    }

    /// <summary>The slot that another one was reached from; -1 for the start.</summary>
    internal int GetParent(int slot) => nodes[slot].direction == PathNode.Start ? -1 : StepInto(slot, Locate(slot).Grid).Parent;

    /// <summary>The cost from the start.</summary>
    internal uint GetG(int slot) => nodes[slot].G;

    /// <summary>The estimated cost to the target.</summary>
    internal uint GetH(int slot) => request.CalculateHScore(GetNode(slot));

    /// <summary>Takes the best open slot; -1 when none is left.</summary>
    internal int PopNode() => heap.numberOfItems == 0 ? -1 : heap.Remove(nodes);

    /// <summary>Expands a cell: reaches its neighbours, or finds a cheaper way to them or from them.</summary>
    internal void Open(int slot)
    {
        // Held in locals: this is where searches spend their time.
        (GridGraph grid, int cell) = Locate(slot);
        int firstSlot = slot - cell;
        Path path = request;
        NodeData[] cells = grid.cells;
        Span<PathNode> records = nodes.AsSpan(firstSlot, cells.Length);
        int[] offsets = grid.neighbourOffsets;
        uint[] costs = grid.neighbourCosts;
        ref PathNode from = ref records[cell];
        int links = cells[cell].gridFlags & GridNode.GridFlagsConnectionMask;
        for (int direction = 0; links != 0; direction++, links >>= 1)
        {
            if ((links & 1) == 0)
                continue;
            int next = cell + offsets[direction];
            uint cost = costs[direction];
            ref NodeData neighbour = ref cells[next];
            ref PathNode other = ref records[next];
            // Asked before it is needed: so the processor fetches cell and record at the same time.
            bool canTraverse = path.CanTraverse(neighbour);
            if (other.pathID != pathID)
            {
                if (!canTraverse)
                    continue;
                other.pathID = pathID;
                other.direction = (byte)direction;
                other.traversalCost = path.GetTraversalCost(neighbour);
                other.G = from.G + cost + other.traversalCost;
                heap.Add(nodes, firstSlot + next, other.G + path.CalculateHScore(neighbour.position));
            }
            else if (from.G + cost + other.traversalCost < other.G)
            {
                other.direction = (byte)direction;
                UpdateRecursiveG(firstSlot + next);
            }
            else if (other.G + cost + from.traversalCost < from.G)
            {
                from.direction = (byte)GridGraph.Opposite(direction);
                UpdateRecursiveG(slot);
            }
        }
        if (cells[cell].hasExtraLinks)
            OpenExtraLinks(slot, grid.nodes[cell]);
    }

    private void OpenExtraLinks(int slot, GridNode node)
    {
        ref PathNode from = ref nodes[slot];
        foreach ((GridNode target, uint cost) in node.ExtraLinks)
        {
            int next = target.Destroyed ? -1 : SlotOf(target);
            if (next < 0 || !request.CanTraverse(target))
                continue;
            ref PathNode other = ref nodes[next];
            if (other.pathID != pathID)
            {
                other = new() { pathID = pathID, traversalCost = request.GetTraversalCost(target) };
                ReachByLink(next, slot, cost);
            }
            else if (from.G + cost + other.traversalCost < other.G)
            {
                ReachByLink(next, slot, cost);
            }
            else if (other.G + cost + from.traversalCost < from.G && target.ContainsConnection(node))
            {
                ReachByLink(slot, next, cost);
            }
        }
    }

    private void ReachByLink(int slot, int parent, uint cost)
    {
        nodes[slot].direction = PathNode.ExtraLink;
        linkSteps[slot] = (parent, cost);
        UpdateRecursiveG(slot);
    }

    /// <summary>
    /// Works out the cost of a cell again after it got another parent, then that of all cells reached through it.
    /// </summary>
    private void UpdateRecursiveG(int first)
    {
        repriced.Push(first);
        while (repriced.TryPop(out int slot))
        {
            (GridGraph grid, int cell) = Locate(slot);
            ref NodeData data = ref grid.cells[cell];
            ref PathNode record = ref nodes[slot];
            (int parent, uint cost) = StepInto(slot, grid);
            record.G = nodes[parent].G + cost + record.traversalCost;
            heap.Add(nodes, slot, record.G + request.CalculateHScore(data.position));
            // Pushed backwards, so that they are taken in the order of directions, then in that of the extra links.
            if (data.hasExtraLinks)
                RepriceLinkedChildren(slot, grid.nodes[cell].ExtraLinks);
            for (int direction = GridGraph.Directions - 1; direction >= 0; direction--)
            {
                if ((data.gridFlags >> direction & 1) == 0)
                    continue;
                int next = slot + grid.neighbourOffsets[direction];
                if (nodes[next].pathID == pathID && nodes[next].direction == direction || IsLinkedChild(next, slot))
                    repriced.Push(next);
            }
        }
    }

    private void RepriceLinkedChildren(int parent, ReadOnlySpan<GridNode.Link> links)
    {
        for (int i = links.Length - 1; i >= 0; i--)
        {
            int next = links[i].Node.Destroyed ? -1 : SlotOf(links[i].Node);
            if (next >= 0 && IsLinkedChild(next, parent))
                repriced.Push(next);
        }
    }

    private bool IsLinkedChild(int slot, int parent) =>
        nodes[slot].direction == PathNode.ExtraLink && nodes[slot].pathID == pathID && linkSteps[slot].Parent == parent;

    /// <summary>The last step of the best way to a slot of this grid.</summary>
    private (int Parent, uint Cost) StepInto(int slot, GridGraph grid)
    {
        byte direction = nodes[slot].direction;
        return direction == PathNode.ExtraLink
            ? linkSteps[slot]
            : (slot - grid.neighbourOffsets[direction], grid.neighbourCosts[direction]);
    }

    /// <summary>Quick for the first grid, since battles have no other.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private (GridGraph Grid, int Cell) Locate(int slot) => slot < firstGrid.cells.Length ? (firstGrid, slot) : LocateFurther(slot);

    private (GridGraph Grid, int Cell) LocateFurther(int slot)
    {
        int index = 0;
        for (; slot >= grids[index].cells.Length; index++)
            slot -= grids[index].cells.Length;
        return (grids[index], slot);
    }
}
