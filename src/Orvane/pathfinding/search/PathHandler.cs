namespace Orvane;

/// <summary>What one receiver needs to search: its open list, and a record for every node of the world.</summary>
public sealed class PathHandler
{
    /// <summary>By the nodes' numbers.</summary>
    internal PathNode[] nodes = new PathNode[1024];

    internal readonly BinaryHeapM heap;
    private readonly Stack<int> repriced = [];

    public PathHandler() => heap = new(this);

    /// <summary>The search in progress.</summary>
    public ushort pathID { get; private set; }

    public ref PathNode GetPathNode(GraphNode node) => ref nodes[node.NodeIndex];

    public ref PathNode GetPathNode(int nodeIndex) => ref nodes[nodeIndex];

    public void InitializeForPath(Path p)
    {
        // Ids wrap: once they start anew, records of long ago could pass for those of this search.
        if (pathID >= p.pathID)
            ClearPathIDs();
        pathID = p.pathID;
        heap.Clear();
    }

    public void InitializeNode(GraphNode node)
    {
        int index = node.NodeIndex;
        if (index >= nodes.Length)
            Array.Resize(ref nodes, Math.Max(index + 1, nodes.Length * 2));
        nodes[index] = new() { node = node };
    }

    public void DestroyNode(GraphNode node) => nodes[node.NodeIndex] = default;

    /// <summary>
    /// Works out the cost of a node anew after it got another parent, then that of all nodes reached through it.
    /// </summary>
    internal void UpdateRecursiveG(int node)
    {
        repriced.Push(node);
        while (repriced.TryPop(out int index))
        {
            ref PathNode pathNode = ref nodes[index];
            pathNode.G = nodes[pathNode.parent].G + pathNode.cost + pathNode.traversalCost;
            heap.Add(index);
            pathNode.node!.PushReached(this, repriced);
        }
    }

    private void ClearPathIDs()
    {
        foreach (ref PathNode node in nodes.AsSpan())
            node.pathID = 0;
    }
}
