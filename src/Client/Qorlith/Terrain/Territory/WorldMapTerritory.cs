namespace Qorlith;

/// <summary>Finds the edges of the guilds' territories in the view, and hands them to the border marks.</summary>
public class WorldMapTerritory
{
    /// <summary>No server's world has tiles beyond this one.</summary>
    private const int LastTile = 511;

    private const int ColorMask = 255;

    // Strips of the marker atlas. Up is towards higher y, right towards higher x.
    private const int UpperLeft = 1, Upper = 2, UpperRight = 3, Right = 4, LowerRight = 5, Lower = 6, LowerLeft = 7, Left = 8;
    private const int InnerLowerRight = 9, InnerLowerLeft = 11, InnerUpperLeft = 13, InnerUpperRight = 15;

    public BuildState buildState;

    private readonly Dictionary<long, Color> colors = [];
    private readonly int[] neighbors = new int[9];
    private readonly Vec2Int[] neighborPos = new Vec2Int[8];
    private readonly int[] strips = new int[TerrainBorderMarkerBox.CellCount];
    private World world = null!;
    private int width, height, size;

    public TerrainBorderMarkerBox MarkerBox { get; private set; } = null!;

    private Vec2Int ViewOrigin => new((int)world.worldMapUpdata.CurRect.MinX, (int)world.worldMapUpdata.CurRect.MinY);

    /// <summary>Chooses the strips of a tile's eight cells.</summary>
    /// <param name="neighbors">As <see cref="LogicBlockWorldMap.GetTerrintoryAndNeighbors"/> gives them.</param>
    public static void ExprotBorderBox(ReadOnlySpan<int> neighbors, Span<int> border)
    {
        if (neighbors[0] == 0)
            return;
        bool left = IsEdge(neighbors[1]), right = IsEdge(neighbors[2]), up = IsEdge(neighbors[3]), down = IsEdge(neighbors[4]);
        (border[1], border[6]) = (left ? Left : 0, right ? Right : 0);
        (border[3], border[4]) = (up ? Upper : 0, down ? Lower : 0);
        border[0] = Corner(border[1], border[3], UpperLeft, IsEdge(neighbors[5]) ? InnerUpperLeft : 0);
        border[5] = Corner(border[6], border[3], UpperRight, IsEdge(neighbors[6]) ? InnerUpperRight : 0);
        border[2] = Corner(border[1], border[4], LowerLeft, IsEdge(neighbors[7]) ? InnerLowerLeft : 0);
        border[7] = Corner(border[6], border[4], LowerRight, IsEdge(neighbors[8]) ? InnerLowerRight : 0);

        static bool IsEdge(int neighbor) => neighbor == LogicBlockWorldMap.NoNeighbor;

        static int Corner(int side, int end, int outer, int inner) => (side, end) switch
        {
            (0, 0) => inner,
            (0, _) => end,
            (_, 0) => side,
            _ => outer,
        };
    }

    /// <param name="w">The view's width in tiles; <paramref name="h"/> is its height, <paramref name="s"/> the world's side.</param>
    public void Init(int w, int h, int s, World wld)
    {
        (width, height, size, world) = (w, h, s, wld);
        buildState = BuildState.Normal;
        MarkerBox = new(w, h, wld.WorldInfo.LogicBlockSize);
        foreach (OrvUnionBadgeColorData row in Main.Instance.TableMgr.GetUnionBadgeColorList())
        {
            if (Color.TryParse(row.color2, out Color color))
                colors.TryAdd(row.id, color);
            else
                Log.Warning($"Badge colour {row.id} has \"{row.color2}\" for its territory, which is no colour.");
        }
    }

    /// <summary>Once a frame: a change of the view clears the marks in one frame and finds the new ones in the next.</summary>
    public void UpdateTerritory()
    {
        switch (buildState)
        {
            case BuildState.Start:
                Clears();
                buildState = BuildState.Build;
                break;
            case BuildState.Build:
                RefrushTerritoryBox();
                buildState = BuildState.End;
                break;
            case BuildState.End:
                buildState = BuildState.Normal;
                break;
        }
    }

    public void Clears()
    {
        MarkerBox.Clear();
        world.ApplySMC(-1);
    }

    public void RefrushTerritoryBox()
    {
        Vec2Int origin = ViewOrigin;
        for (int y = origin.y; y < origin.y + height; y++)
        {
            for (int x = origin.x; x < origin.x + width; x++)
                UpdateTerritoryBox(x, y, TileMath.Index(x, y, size, size));
        }
        world.WorldInfo.BoxDrawer?.Apply();
    }

    /// <param name="lindex">The tile's index in the world.</param>
    public void UpdateTerritoryBox(int x, int y, int lindex)
    {
        int code = world.WorldInfo.WBlockMap.GetTerritory(lindex);
        if (code > 0 && (uint)x <= LastTile && (uint)y <= LastTile && colors.TryGetValue(code & ColorMask, out Color color))
            SetTerritoryBox(x, y, color);
    }

    public void SetTerritoryBox(int wposx, int wposy, Color c)
    {
        WorldData terrain = world.WorldInfo;
        int sizeX = terrain.LogicServerSizeX, sizeY = terrain.LogicServerSizeY;
        terrain.WBlockMap.GetTerrintoryAndNeighbors(new(wposx, wposy), neighbors, neighborPos);
        ExprotBorderBox(neighbors, strips);
        Vec2Int origin = ViewOrigin;
        Vector3 offset = default;
        terrain.LBlockMap.WLogicPos2WorldPos(ref offset, origin, terrain);
        MarkerBox.Set(new Vec2Int(wposx % sizeX - origin.x % sizeX, wposy % sizeY - origin.y % sizeY), offset, strips, c);
        AskForLabel(TileMath.Mod(wposx, sizeX) + sizeY * TileMath.Mod(wposy, sizeY));
    }

    /// <summary>A label that fails mustn't cost the border.</summary>
    private void AskForLabel(int tile)
    {
        if (world.TerritoryHUD == null)
            return;
        try
        {
            world.TerritoryHUD.InitializeHUD(WorldHUDType.TERRITORY, tile);
        }
        catch (Exception failure)
        {
            MapLog.ErrorOnce($"A territory label is left out: {failure}");
        }
    }
}
