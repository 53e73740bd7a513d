namespace Orvane;

/// <summary>
/// What one receiver needs to search: its open list, and a record for every cell of the grid. Grids share the records, since
/// a search never leaves its own.
/// </summary>
public sealed class PathHandler
{
    private readonly BinaryHeapM heap = new();
    private readonly Stack<int> repriced = [];
    private PathNode[] nodes = [];
    private GridGraph grid = null!;
    private Path request = null!;

    /// <summary>The search in progress.</summary>
    public ushort pathID { get; private set; }

    public void InitializeForPath(Path p)
    {
        // Ids wrap: once they start anew, records of long ago could pass for those of this search.
        if (pathID >= p.pathID)
            Array.Clear(nodes);
        pathID = p.pathID;
        request = p;
        heap.Clear();
    }

    /// <summary>Records where a search starts.</summary>
    internal void Begin(GridNode start)
    {
        grid = (GridGraph)request.active.graphs[start.GraphIndex];
        if (nodes.Length < grid.cells.Length)
            nodes = new PathNode[grid.cells.Length];
        int cell = start.nodeInGridIndex;
        uint cost = request.GetTraversalCost(grid.cells[cell]);
        nodes[cell] = new() { G = cost, traversalCost = cost, pathID = pathID, direction = PathNode.Start };
    }

    internal GridNode GetNode(int cell) => grid.nodes[cell];

    /// <summary>The cell that another one was reached from; -1 for the start.</summary>
    internal int GetParent(int cell) =>
        nodes[cell].direction == PathNode.Start ? -1 : cell - grid.neighbourOffsets[nodes[cell].direction];

    /// <summary>The cost from the start.</summary>
    internal uint GetG(int cell) => nodes[cell].G;

    /// <summary>The estimated cost to the target.</summary>
    internal uint GetH(int cell) => request.CalculateHScore(grid.cells[cell].position);

    /// <summary>Takes the best open cell; -1 when none is left.</summary>
    internal int PopNode() => heap.numberOfItems == 0 ? -1 : heap.Remove(nodes);

    /// <summary>Expands a cell: reaches its neighbours, or finds a cheaper way to them or from them.</summary>
    internal void Open(int cell)
    {
        // Held in locals: this is where searches spend their time.
        Path path = request;
        NodeData[] cells = grid.cells;
        PathNode[] records = nodes;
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
            ref PathNode other = ref records[next];
            // Asked before it is needed: so the processor fetches cell and record at the same time.
            bool canTraverse = path.CanTraverse(cells[next]);
            if (other.pathID != pathID)
            {
                if (!canTraverse)
                    continue;
                other.pathID = pathID;
                other.direction = (byte)direction;
                other.traversalCost = path.GetTraversalCost(cells[next]);
                other.G = from.G + cost + other.traversalCost;
                heap.Add(records, next, other.G + path.CalculateHScore(cells[next].position));
            }
            else if (from.G + cost + other.traversalCost < other.G)
            {
                other.direction = (byte)direction;
                UpdateRecursiveG(next);
            }
            else if (other.G + cost + from.traversalCost < from.G)
            {
                from.direction = (byte)GridGraph.Opposite(direction);
                UpdateRecursiveG(cell);
            }
        }
    }

    /// <summary>
    /// Works out the cost of a cell anew after it got another parent, then that of all cells reached through it.
    /// </summary>
    private void UpdateRecursiveG(int first)
    {
        repriced.Push(first);
        while (repriced.TryPop(out int cell))
        {
            ref PathNode record = ref nodes[cell];
            record.G = nodes[GetParent(cell)].G + grid.neighbourCosts[record.direction] + record.traversalCost;
            heap.Add(nodes, cell, record.G + GetH(cell));
            int links = grid.cells[cell].gridFlags;
            // Pushed backwards, so that they are taken in the order of directions.
            for (int direction = GridGraph.Directions - 1; direction >= 0; direction--)
            {
                if ((links >> direction & 1) == 0)
                    continue;
                int next = cell + grid.neighbourOffsets[direction];
                if (nodes[next].pathID == pathID && nodes[next].direction == direction)
                    repriced.Push(next);
            }
        }
    }
}
