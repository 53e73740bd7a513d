namespace Qorlith;

/// <summary>
/// The mesh data of territory borders: a box for each tile of the view. A box is the eight outer cells of a tile that is cut
/// three by three, and each cell shows one strip of the marker atlas, or nothing.
/// </summary>
public class TerrainBorderMarkerBox
{
    public const int CellCount = 8;

    private const int BoxVertices = CellCount * 4;
    private const int MostVertices = 65000;
    private const int AtlasSide = 4;

    /// <summary>Keeps the filter from reading the neighbouring strip.</summary>
    private const float AtlasInset = 1f / 128;

    private const float AtlasStretch = 1.0002f;

    private static readonly Vector2[] cells =
        [new(-1, 1), new(-1, 0), new(-1, -1), new(0, 1), new(0, -1), new(1, 1), new(1, 0), new(1, -1)];

    private static readonly Vector2[] corners = [new(-0.5f, -0.5f), new(0.5f, -0.5f), new(0.5f, 0.5f), new(-0.5f, 0.5f)];
    private static readonly int[] quad = [0, 3, 1, 3, 2, 1];

    private readonly int mWidth, mHeight;
    private readonly float mBoxSize;

    /// <param name="width">Of the view, in tiles; so is <paramref name="height"/>.</param>
    public TerrainBorderMarkerBox(int width, int height, float boxSize)
    {
        (mWidth, mHeight, mBoxSize) = (width, height, boxSize);
        int vertices = Math.Min(MostVertices / BoxVertices, width * height) * BoxVertices;
        (Vs, Us, Cs) = (new Vector3[vertices], new Vector2[vertices], new Color[vertices]);
        Ts = new int[vertices / 4 * quad.Length];
        for (int i = 0; i < Ts.Length; i++)
            Ts[i] = i / quad.Length * 4 + quad[i % quad.Length];
    }

    public int BoxCount => Vs.Length / BoxVertices;

    public Vector3[] Vs { get; }
    public Vector2[] Us { get; }
    public Color[] Cs { get; }
    public int[] Ts { get; }
    public MarkerState State { get; private set; } = MarkerState.Unchanged;

    /// <summary>Writes the box of one tile of the view.</summary>
    /// <param name="offset">The centre of the view's first tile.</param>
    /// <param name="types">A strip for each cell: 0 is none, 1 to 16 are the cells of the atlas from its upper left.</param>
    public void Set(Vec2Int lpos, Vector3 offset, ReadOnlySpan<int> types, Color color)
    {
        if (lpos.x < 0 || lpos.y < 0)
            return;
        var center = new Vector2(offset.X + mBoxSize * lpos.x, offset.Z + mBoxSize * lpos.y);
        int first = FirstVertex(lpos.x, lpos.y);
        for (int i = 0; i < BoxVertices; i++)
        {
            Vector2 corner = corners[i % 4];
            Vector2 at = center + (cells[i / 4] + corner) * mBoxSize / 3;
            int strip = types[i / 4];
            Vs[first + i] = new(at.X, 0, at.Y);
            Cs[first + i] = strip == 0 ? Color.Clear : color;
            if (strip != 0)
                Us[first + i] = AtlasCorner(strip - 1, corner);
        }
        State = MarkerState.AllChanged;
    }

    /// <summary>The same for a view that is centred on the offset. A box whose first cell has no strip is cleared.</summary>
    public void Set(int x, int y, Vector3 offset, ReadOnlySpan<int> types, Color color)
    {
        float half = (mWidth - 1) * mBoxSize / 2;
        if (types[0] == 0)
            Hide(Cs.AsSpan(FirstVertex(x, y), BoxVertices));
        else
            Set(new Vec2Int(x, y), offset - new Vector3(half, 0, half), types, color);
    }

    public void Clear() => Hide(Cs);

    public void ResetState() => State = MarkerState.Unchanged;

    private static Vector2 AtlasCorner(int cell, Vector2 corner)
    {
        Vector2 center = new Vector2(cell % AtlasSide + 0.5f, AtlasSide - cell / AtlasSide - 0.5f) / AtlasSide;
        return (center + corner * (1f / AtlasSide - 2 * AtlasInset)) * AtlasStretch;
    }

    private int FirstVertex(int x, int y) => ((mWidth - 1 - x) * mHeight + y) * BoxVertices;

    private void Hide(Span<Color> colors)
    {
        colors.Clear();
        if (State == MarkerState.Unchanged)
            State = MarkerState.ColorsChanged;
    }
}
