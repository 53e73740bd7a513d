using Engine;

namespace Orvane;

/// <summary>A wanted change of the nodes inside a box.</summary>
public class GraphUpdateObject(BoundingBox bounds)
{
    public BoundingBox bounds = bounds;

    /// <summary>Which positions can reach one another may change: regions are numbered again afterwards.</summary>
    public bool requiresFloodFill = true;

    /// <summary>Nodes that are unwalkable only because the edges of obstacles were widened become walkable again.</summary>
    public bool updatePhysics = true;
    public bool resetPenaltyOnPhysics = true;
    public bool updateErosion = true;

    /// <summary>Which graphs are changed.</summary>
    public NNConstraint? nnConstraint = NNConstraint.None;

    public int addPenalty;
    public bool modifyWalkability;
    public bool setWalkability;
    public bool modifyTag;
    public int setTag;

    /// <summary>Remembers the nodes as they were, for <see cref="RevertFromBackup"/>.</summary>
    public bool trackChangedNodes;
    public GraphUpdateShape? shape;

    private readonly List<Backup> backups = [];

    /// <summary>The nodes that were tracked, until they are reverted.</summary>
    public IEnumerable<GraphNode> changedNodes => backups.Select(backup => backup.Node);

    /// <summary>Called for every node near the box before anything changes.</summary>
    public virtual void WillUpdateNode(GraphNode? node)
    {
        if (trackChangedNodes && node is not null)
            backups.Add(new(node, node.position, node.Penalty, node.Flags, (node as GridNode)?.gridFlags ?? 0));
    }

    public virtual void RevertFromBackup()
    {
        if (!trackChangedNodes)
            throw new InvalidOperationException("Changed nodes have not been tracked, cannot revert from backup");
        foreach (Backup backup in backups)
        {
            backup.Node.position = backup.Position;
            backup.Node.Penalty = backup.Penalty;
            backup.Node.Flags = backup.Flags;
            if (backup.Node is GridNode cell)
                cell.gridFlags = backup.GridFlags;
        }
        backups.Clear();
    }

    public virtual void Apply(GraphNode node)
    {
        if (shape is not null && !shape.Contains(node))
            return;
        node.Penalty = unchecked(node.Penalty + (uint)addPenalty);
        if (modifyWalkability)
            node.Walkable = setWalkability;
        if (modifyTag)
            node.Tag = (uint)setTag;
    }

    private readonly record struct Backup(GraphNode Node, Int3 Position, uint Penalty, uint Flags, ushort GridFlags);
}
