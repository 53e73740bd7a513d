/*
 * Applies a change to the cells under its box and rebuilds the links that this can alter.
 * UpdateArea turns the box into a rectangle of cells, shows the change object a wider one, alters
 * the cells, then relinks the wider one through CalculateConnections. It needs a grid that has
 * nodes, and doesn't number regions again.
 */
using Engine;

namespace Orvane;

public partial class GridGraph
{
    /// <summary>The neighbours of a hexagon, when <see cref="NumNeighbours.Six"/> are wanted.</summary>
    private static readonly int[] hexagonNeighbourIndices = [0, 1, 2, 3, 5, 7];

    /// <summary>Changing a few cells is quicker than handing them to another thread.</summary>
    public int CanUpdateAsync(GraphUpdateObject o) => 0;

    public void UpdateAreaInit(GraphUpdateObject o)
    {
    }

    /// <summary>
    /// Applies a change to the cells whose centres lie in its box. Links follow when walkability may have changed.
    /// </summary>
    public void UpdateArea(GraphUpdateObject o)
    {
        if (!HasNodes)
        {
            DebugUtils.LogWarning("The Grid Graph is not scanned, cannot update area ");
            return;
        }
        var grid = new IntRect(0, 0, width - 1, depth - 1);
        IntRect inner = CellsUnder(o.bounds), affected = inner;
        int erosion = o.updateErosion ? erodeIterations : 0;
        bool changesWalkability = o.updatePhysics || o.modifyWalkability;
        // Cells just outside the box hold links into it, hence the extra 1: with 2 erosion steps,
        // columns 4 to 6 become 1 to 9.
        if (changesWalkability || erosion > 0)
            affected = affected.Expand(erosion + 1);
        inner = IntRect.Intersection(inner, grid);
        affected = IntRect.Intersection(affected, grid);

        for (int x = affected.xmin; x <= affected.xmax; x++)
            for (int z = affected.ymin; z <= affected.ymax; z++)
                o.WillUpdateNode(nodes[z * width + x]);

        for (int x = inner.xmin; x <= inner.xmax; x++)
            for (int z = inner.ymin; z <= inner.ymax; z++)
            {
                GridNode node = nodes[z * width + x];
                if (!o.bounds.Contains((Vector3)node.position))
                    continue;
                // Apply starts from the walkability kept apart from erosion; its result is stored
                // back below for the next update.
                if (changesWalkability)
                    node.Walkable = node.WalkableErosion;
                o.Apply(node);
                if (changesWalkability)
                    node.WalkableErosion = node.Walkable;
            }

        if (!changesWalkability)
            return;
        // A link depends on both its ends, so this waits until the cells have their final
        // walkability.
        for (int x = affected.xmin; x <= affected.xmax; x++)
            for (int z = affected.ymin; z <= affected.ymax; z++)
                CalculateConnections(nodes[z * width + x]);
    }

    /// <summary>Links a cell to those around it that can be walked to.</summary>
    public void CalculateConnections(GridNode node)
    {
        node.ResetConnections();
        if (!node.Walkable)
            return;
        if (neighbours == NumNeighbours.Six)
        {
            foreach (int direction in hexagonNeighbourIndices)
                Connect(node, direction);
            return;
        }
        // Straight links come first because the corners read them: direction 7 lies between 3 and
        // 0.
        for (int direction = 0; direction < 4; direction++)
            Connect(node, direction);
        for (int corner = 0; neighbours == NumNeighbours.Eight && corner < 4; corner++)
        {
            bool before = node.HasConnectionInDirection(corner), after = node.HasConnectionInDirection((corner + 1) % 4);
            // With cutCorners one open side is enough for a diagonal; without it both must be
            // open.
            if (cutCorners ? before || after : before && after)
                Connect(node, corner + 4);
        }
    }

    /// <summary>Whether one can walk between two neighbours: both are free, and the step isn't too high.</summary>
    public bool IsValidConnection(GridNode n1, GridNode n2)
    {
        if (!n1.Walkable || !n2.Walkable)
            return false;
        Int3 way = n2.position - n1.position;
        // Compared in the whole-number units of Int3; a maxClimb of 0 or less sets no limit.
        int climb = maxClimbAxis switch { 0 => way.x, 1 => way.y, _ => way.z };
        return maxClimb <= 0 || Math.Abs(climb) <= maxClimb * Int3.FloatPrecision;
    }

    private void Connect(GridNode node, int direction)
    {
        // Column and row are checked apart: in a grid 10 wide, column 10 would otherwise be read
        // as column 0 of the next row.
        int x = node.nodeInGridIndex % width + neighbourXOffsets[direction];
        int z = node.nodeInGridIndex / width + neighbourZOffsets[direction];
        if (IsInside(x, z))
            node.SetConnectionInDirection(direction, IsValidConnection(node, nodes[z * width + x]));
    }

    private IntRect CellsUnder(BoundingBox bounds)
    {
        // The corners are sorted on each axis because a negative aspectRatio swaps them. Local X
        // from 2.2 to 4.6 gives columns 2 to 4.
        Vector3 a = inverseMatrix.TransformPoint(bounds.Min), b = inverseMatrix.TransformPoint(bounds.Max);
        (int xmin, int zmin) = Cell(Vector3.Min(a, b));
        (int xmax, int zmax) = Cell(Vector3.Max(a, b));
        return new(xmin, zmin, xmax, zmax);
    }
}
