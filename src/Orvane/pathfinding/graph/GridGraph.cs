using System.Text.Json.Serialization;
using Engine;

namespace Orvane;

/// <summary>
/// A graph of square cells on the ground, each linked to the cells around it. In its own space a cell is one unit wide,
/// and cell (x, z) reaches from there to (x + 1, z + 1).
/// </summary>
public partial class GridGraph : NavGraph, IUpdatableGraph
{
    /// <summary>Rings that are still searched after the first suitable node is found.</summary>
    public const int getNearestForceOverlap = 16;

    internal const int Directions = 8;
    internal const int MostCellsAside = 1024;

    /// <summary>Bytes of a node in a graph document.</summary>
    internal const int NodeRecordSize = 22;

    // The settings. Some matter only to the level's editor; they are kept for it.
    [JsonInclude] public float aspectRatio = 1;
    [JsonInclude] public float isometricAngle;
    [JsonInclude] public bool uniformEdgeCosts;
    [JsonInclude] public Vector3 rotation;
    [JsonInclude] public Vector3 center;

    /// <summary>The wanted size in world units; whole cells fill it as far as they can.</summary>
    [JsonInclude] public Vector2 unclampedSize = new(10, 10);
    [JsonInclude] public float nodeSize = 1;
    [JsonInclude] public GraphCollision collision = new();
    [JsonInclude] public float maxClimb = 0.4f;
    [JsonInclude] public int maxClimbAxis = 1;
    [JsonInclude] public float maxSlope = 90;
    [JsonInclude] public int erodeIterations;
    [JsonInclude] public bool erosionUseTags;
    [JsonInclude] public int erosionFirstTag = 1;
    [JsonInclude] public bool autoLinkGrids;
    [JsonInclude] public float autoLinkDistLimit = 10;
    [JsonInclude] public NumNeighbours neighbours = NumNeighbours.Eight;
    [JsonInclude] public bool cutCorners = true;
    [JsonInclude] public float penaltyPositionOffset;
    [JsonInclude] public bool penaltyPosition;
    [JsonInclude] public float penaltyPositionFactor = 1;
    [JsonInclude] public bool penaltyAngle;
    [JsonInclude] public float penaltyAngleFactor = 100;
    [JsonInclude] public float penaltyAnglePower = 1;
    [JsonInclude] public bool useJumpPointSearch;
    [JsonInclude] public GraphTextureData textureData = new();

    /// <summary>The cells: (x, z) is at z × width + x. Empty without a scan or a document.</summary>
    public GridNode[] nodes = [];

    /// <summary>What searches need of <see cref="nodes"/>.</summary>
    internal NodeData[] cells = [];

    public int width;
    public int depth;
    public Vector2 size;

    // By direction. 0 to 3 go straight: back, right, ahead, left. 4 to 7 go between them: the first is back and right.
    public readonly int[] neighbourXOffsets = [0, 1, 0, -1, 1, 1, -1, -1];
    public readonly int[] neighbourZOffsets = [-1, 0, 1, 0, -1, 1, 1, -1];
    public readonly int[] neighbourOffsets = new int[Directions];
    public readonly uint[] neighbourCosts = new uint[Directions];

    private bool HasNodes => nodes.Length != 0 && nodes.Length == width * depth;

    internal static int Opposite(int direction) => direction < 4 ? (direction + 2) % 4 : 4 + (direction + 2) % 4;

    public override int CountNodes() => nodes.Length;

    public override void GetNodes(Func<GraphNode, bool> del)
    {
        foreach (GridNode node in nodes)
        {
            if (!del(node))
                return;
        }
    }

    public override NNInfo GetNearest(Vector3 position, NNConstraint constraint, GraphNode? hint)
    {
        if (!HasNodes)
            return default;
        Vector3 local = inverseMatrix.TransformPoint(position);
        (int x, int z) = NearestCell(local);
        GridNode node = nodes[z * width + x];
        return new(node) { clampedPosition = Clamp(local, node, x, z) };
    }

    /// <summary>
    /// Looks in ever wider rings around the position. A constraint on the distance holds from the centre of a node, so a
    /// grid of very large cells answers only with the cell itself.
    /// </summary>
    public override NNInfo GetNearestForce(Vector3 position, NNConstraint constraint)
    {
        if (!HasNodes)
            return default;
        Vector3 local = inverseMatrix.TransformPoint(position);
        (int x, int z) = NearestCell(local);
        var search = new RingSearch(this, position, constraint);
        int overlap = getNearestForceOverlap;
        if (search.TakeCentre(x, z))
            overlap--;
        for (int ring = 1; nodeSize * ring <= search.MaxDistance && search.Visit(x, z, ring); ring++)
        {
            if (search.Best is not null && overlap-- == 0)
                break;
        }
        return search.Best is { } best
            ? new(best) { clampedPosition = Clamp(local, best, best.nodeInGridIndex % width, best.nodeInGridIndex / width) }
            : default;
    }

    /// <summary>Whether a unit that may enter these tags can stand there. Only ground at height 0 counts.</summary>
    public bool PointOnGraphIsWalkable(Vector3 position, int SeekerTraversableTag)
    {
        if (!HasNodes)
            return false;
        (int x, int z) = Cell(inverseMatrix.TransformPoint(position));
        if (!IsInside(x, z))
            return false;
        GridNode node = nodes[z * width + x];
        return node.Walkable && (SeekerTraversableTag >> (int)node.Tag & 1) != 0 && node.position.y == 0;
    }

    /// <summary>The neighbour that the node is linked to in a direction.</summary>
    public GridNode? GetNeighbourAlongDirection(GridNode node, int direction) =>
        node.HasConnectionInDirection(direction) ? nodes[node.nodeInGridIndex + neighbourOffsets[direction]] : null;

    /// <summary>The nodes stay: a path that is still in a unit's hands may name them.</summary>
    public override void OnDestroy()
    {
    }

    /// <summary>Computes the grid's size and position from its settings.</summary>
    public void GenerateMatrix()
    {
        size = new(MathF.Abs(unclampedSize.X), MathF.Abs(unclampedSize.Y));
        nodeSize = MathF.Max(nodeSize, MathF.Max(size.X / MostCellsAside, size.Y / MostCellsAside));
        size = new(MathF.Max(size.X, nodeSize), MathF.Max(size.Y, nodeSize));
        width = WholeCells(size.X / nodeSize);
        depth = WholeCells(size.Y / nodeSize);

        float cellWidth = nodeSize * aspectRatio;
        Vector3 origin = new(-size.X / 2 * aspectRatio + center.X, center.Y, -size.Y / 2 + center.Z);
        matrix = ScaleAndMove(cellWidth, nodeSize, origin);
        inverseMatrix = ScaleAndMove(1 / cellWidth, 1 / nodeSize, new(-origin.X / cellWidth, -origin.Y, -origin.Z / nodeSize));
    }

    public void SetUpOffsetsAndCosts()
    {
        uint straight = (uint)Maths.Round(nodeSize * Int3.FloatPrecision);
        uint diagonal = uniformEdgeCosts ? straight : (uint)Maths.Round(nodeSize * 1.41421354f * Int3.FloatPrecision);
        for (int direction = 0; direction < Directions; direction++)
        {
            neighbourOffsets[direction] = neighbourZOffsets[direction] * width + neighbourXOffsets[direction];
            neighbourCosts[direction] = direction < 4 ? straight : diagonal;
        }
    }

    /// <summary>
    /// Makes a flat grid of free cells. What stands on them is for the caller to enter: there is no scenery to ask here.
    /// </summary>
    public override void ScanInternal(Action<Progress>? statusCallback)
    {
        GenerateMatrix();
        SetUpOffsetsAndCosts();
        MakeNodes(width * depth);
        foreach (GridNode node in nodes)
        {
            Vector3 cellCentre = new(node.nodeInGridIndex % width + 0.5f, 0, node.nodeInGridIndex / width + 0.5f);
            node.position = (Int3)matrix.TransformPoint(cellCentre);
            node.Penalty = initialPenalty;
            node.Walkable = node.WalkableErosion = true;
            node.GraphIndex = graphIndex;
        }
        foreach (GridNode node in nodes)
            CalculateConnections(node);
        statusCallback?.Invoke(new(1, "Grid is made"));
    }

    public override void SerializeExtraInfo(BinaryWriter writer)
    {
        writer.Write(nodes.Length);
        foreach (GridNode node in nodes)
            node.SerializeNode(writer);
    }

    public override void DeserializeExtraInfo(BinaryReader reader)
    {
        int count = reader.ReadInt32();
        if (count == -1)
            return;
        long left = reader.BaseStream.Length - reader.BaseStream.Position;
        if (count < 0 || count > left / NodeRecordSize)
            throw new InvalidDataException($"The graph's data names {count} nodes but holds {left / NodeRecordSize}");
        MakeNodes(count);
        foreach (GridNode node in nodes)
            node.DeserializeNode(reader, graphIndex);
    }

    public override void PostDeserialization()
    {
        GenerateMatrix();
        SetUpOffsetsAndCosts();
        if (nodes.Length == 0)
            return;
        if (!HasNodes)
        {
            DebugUtils.LogError(
                "Node data did not match with bounds data. Probably a change to the bounds/width/depth data was made " +
                "after scanning the graph just prior to saving it. Nodes will be discarded");
            MakeNodes(0);
            return;
        }
        foreach (GridNode node in nodes)
            CutLinksOutOfGrid(node);
    }

    private void MakeNodes(int count)
    {
        cells = new NodeData[count];
        nodes = new GridNode[count];
        for (int cell = 0; cell < count; cell++)
            nodes[cell] = new(this, cell);
    }

    private static Matrix ScaleAndMove(float x, float z, Vector3 by) => new()
    {
        M00 = x,
        M03 = by.X,
        M11 = 1,
        M13 = by.Y,
        M22 = z,
        M23 = by.Z,
        M33 = 1,
    };

    /// <summary>A size that misses a whole number of cells only by its last digits still gets them all.</summary>
    private static int WholeCells(float cells)
    {
        float above = MathF.Ceiling(cells);
        float tolerance = MathF.Max(1e-6f * MathF.Max(cells, above), float.Epsilon * 8);
        return (int)(above - cells < tolerance ? above : MathF.Floor(cells));
    }

    private static (int X, int Z) Cell(Vector3 local) => (Maths.Round(local.X - 0.5f), Maths.Round(local.Z - 0.5f));

    private (int X, int Z) NearestCell(Vector3 local)
    {
        (int x, int z) = Cell(local);
        return (Math.Clamp(x, 0, width - 1), Math.Clamp(z, 0, depth - 1));
    }

    private bool IsInside(int x, int z) => x >= 0 && z >= 0 && x < width && z < depth;

    /// <summary>The point pulled onto a cell, at the height of its node.</summary>
    private Vector3 Clamp(Vector3 local, GridNode node, int x, int z) => matrix.TransformPoint(new(
        Math.Clamp(local.X - 0.5f, x - 0.5f, x + 0.5f) + 0.5f,
        inverseMatrix.TransformPoint((Vector3)node.position).Y,
        Math.Clamp(local.Z - 0.5f, z - 0.5f, z + 0.5f) + 0.5f));

    private void CutLinksOutOfGrid(GridNode node)
    {
        int x = node.nodeInGridIndex % width, z = node.nodeInGridIndex / width;
        if (x > 0 && z > 0 && x < width - 1 && z < depth - 1)
            return;
        for (int direction = 0; direction < Directions; direction++)
        {
            if (!IsInside(x + neighbourXOffsets[direction], z + neighbourZOffsets[direction]))
                node.SetConnectionInDirection(direction, false);
        }
    }
}
