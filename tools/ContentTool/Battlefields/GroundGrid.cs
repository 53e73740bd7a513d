using Engine;

namespace ContentTool.Battlefields;

/// <summary>Builds one mesh from a grid of cells over an area.</summary>
/// <param name="vertexAt">The attributes of the vertex at a point of the area.</param>
public sealed class GroundGrid(Rect area, float cellSize, Func<Vector2, (float Height, Vector3 Normal, Color Color)> vertexAt)
{
    /// <summary>The side of a block, in cells.</summary>
    private const int Block = 4;

    /// <summary>A block's edges, clockwise: where each starts, in blocks, and its direction.</summary>
    private static readonly (int X, int Y, int Dx, int Dy)[] edges = [(0, 0, 0, 1), (0, 1, 1, 0), (1, 1, 0, -1), (1, 0, -1, 0)];

    private readonly int columns = (int)(area.Width / cellSize / Block) * Block, rows = (int)(area.Height / cellSize / Block) * Block;
    private readonly Dictionary<(int, int), int> vertices = [];
    private readonly Mesh mesh = new();

    /// <param name="isWanted">Asked for the middle of each cell.</param>
    public Mesh CellsWhere(Func<Vector2, bool> isWanted)
    {
        foreach ((int x, int y) in Points(columns, rows).Where(cell => isWanted(PointAt(cell.X + 0.5f, cell.Y + 0.5f))))
            AddSquare(x, y, 1);
        mesh.ComputeBounds();
        return mesh;
    }

    /// <summary>The whole area. Flat blocks are large triangles: a software rasteriser shades the pixels along every edge twice.</summary>
    public Mesh CoarseWhereFlat()
    {
        foreach ((int x, int y) in Points(columns, rows, step: Block))
        {
            if (IsFlat(x, y))
            {
                AddFlatBlock(x, y);
                continue;
            }
            foreach ((int column, int row) in Points(Block, Block))
                AddSquare(x + column, y + row, 1);
        }
        mesh.ComputeBounds();
        return mesh;
    }

    private static IEnumerable<(int X, int Y)> Points(int width, int height, int step = 1) =>
        from y in Enumerable.Range(0, height / step) from x in Enumerable.Range(0, width / step) select (x * step, y * step);

    private Vector2 PointAt(float x, float y) => area.PointAt(x / columns, y / rows);

    private bool IsFlat(int x, int y) => Points(Block + 1, Block + 1).All(at => vertexAt(PointAt(x + at.X, y + at.Y)).Height == 0);

    /// <summary>Beside a finer block it is a fan that shares all of that block's vertices: a T-junction would leave cracks.</summary>
    private void AddFlatBlock(int x, int y)
    {
        List<int> outline = [];
        foreach ((int startX, int startY, int dx, int dy) in edges)
        {
            int count = IsFlat(x - dy * Block, y + dx * Block) ? 1 : Block;
            outline.AddRange(Enumerable.Range(0, count).Select(i => Vertex(x + startX * Block + i * dx, y + startY * Block + i * dy)));
        }
        if (outline.Count == edges.Length)
        {
            AddSquare(x, y, Block);
            return;
        }
        int middle = Vertex(x + Block / 2, y + Block / 2);
        for (int i = 0; i < outline.Count; i++)
            mesh.Indices.AddRange([middle, outline[i], outline[(i + 1) % outline.Count]]);
    }

    private void AddSquare(int x, int y, int side)
    {
        int first = Vertex(x, y), opposite = Vertex(x + side, y + side);
        mesh.Indices.AddRange([first, Vertex(x, y + side), opposite, first, opposite, Vertex(x + side, y)]);
    }

    private int Vertex(int x, int y)
    {
        if (vertices.TryGetValue((x, y), out int known))
            return known;
        Vector2 at = PointAt(x, y);
        (float height, Vector3 normal, Color color) = vertexAt(at);
        mesh.Positions.Add(new(at.X, height, at.Y));
        mesh.Normals.Add(normal);
        mesh.Colors.Add(color);
        return vertices[(x, y)] = mesh.Positions.Count - 1;
    }
}
