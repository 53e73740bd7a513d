namespace Orvane;

// The numbers of nodes, and those of the regions that are connected: a search needn't look for what it can't reach.
public partial class NiceAstarPath
{
    /// <summary>Regions with fewer nodes may share a number when there are too many.</summary>
    public int minAreaSize;

    private readonly Stack<GraphNode> floodStack = new(1024);
    private readonly Stack<int> nodeIndexPool = [];
    private int nextNodeIndex = 1;
    private uint lastUniqueAreaIndex;

    /// <summary>Numbers all regions again, from 1 in the order of their first nodes.</summary>
    public void FloodFill()
    {
        queuedWorkItemFloodFill = false;
        lastUniqueAreaIndex = 0;
        VisitNodes(node => node.Area = 0);

        List<GraphNode> smallAreas = ListPool<GraphNode>.Claim();
        int shared = 0;
        bool tooManyAreas = false;
        VisitNodes(node =>
        {
            if (!node.Walkable || node.Area != 0)
                return;
            bool isSmall = Fill(node, NewArea()) < minAreaSize;
            if (isSmall && node.Area != GraphNode.MaxAreaIndex)
                smallAreas.Add(node);
        });
        ListPool<GraphNode>.Release(smallAreas);

        if (tooManyAreas)
        {
            DebugUtils.LogError(
                $"Too many areas - The maximum number of areas is {GraphNode.MaxAreaIndex}. Try raising the minimum area size.");
        }
        if (shared > 0)
        {
            AstarLog(
                $"{shared} small areas were detected (fewer than {minAreaSize} nodes),these might have the same IDs as other " +
                "areas, but it shouldn't affect pathfinding in any significant way (you might get All Nodes Searched as a " +
                "reason for path failure).\nWhich areas are defined as 'small' is controlled by the minimum area size\n" +
                $"The small areas will use the area id {GraphNode.MaxAreaIndex}");
        }

        // When the numbers have run out, a small region gives up its own and shares the last one.
        uint NewArea()
        {
            if (lastUniqueAreaIndex < GraphNode.MaxAreaIndex)
                return ++lastUniqueAreaIndex;
            if (smallAreas.Count == 0)
            {
                tooManyAreas = true;
                return GraphNode.MaxAreaIndex;
            }
            GraphNode seed = smallAreas[^1];
            smallAreas.RemoveAt(smallAreas.Count - 1);
            uint area = seed.Area;
            Fill(seed, GraphNode.MaxAreaIndex);
            shared++;
            return area;
        }
    }

    /// <summary>Gives the region of a node a number of its own.</summary>
    public void FloodFill(GraphNode seed) => FloodFill(seed, ++lastUniqueAreaIndex);

    public void FloodFill(GraphNode seed, uint area)
    {
        if (area > GraphNode.MaxAreaIndex)
            DebugUtils.LogError($"Too high area index - The maximum area index is {GraphNode.MaxAreaIndex}");
        else
            Fill(seed, area);
    }

    /// <summary>A number for a new node. Those of destroyed nodes are used again, the last one first.</summary>
    internal int GetNewNodeIndex() => nodeIndexPool.TryPop(out int index) ? index : nextNodeIndex++;

    /// <summary>Graphs grow only while no thread reads them.</summary>
    internal void InitializeNode(GraphNode node)
    {
        if (!pathQueue.AllReceiversBlocked)
        {
            throw new InvalidOperationException(
                "Trying to initialize a node when it is not safe to initialize any nodes. Must be done during a graph update");
        }
    }

    internal void DestroyNode(GraphNode node) => nodeIndexPool.Push(node.NodeIndex);

    private void VisitNodes(Action<GraphNode> visit)
    {
        foreach (NavGraph? graph in graphs)
        {
            graph?.GetNodes(node =>
            {
                visit(node);
                return true;
            });
        }
    }

    /// <summary>Numbers the region of a node; answers how many nodes it has.</summary>
    private int Fill(GraphNode seed, uint area)
    {
        int count = 0;
        floodStack.Clear();
        floodStack.Push(seed);
        seed.Area = area;
        while (floodStack.TryPop(out GraphNode? node))
        {
            count++;
            node.FloodFill(floodStack, area);
        }
        return count;
    }
}
