using Engine;

namespace Orvane.SLGPVP;

/// <summary>
/// The battle field of the shown armies: square cells, each free, an obstacle, or held by one object. x runs along the
/// world's x, y along its z; an object stands at its lower left cell.
/// </summary>
public partial class OrvGridMap
{
    public const uint Free = 0;
    public const uint Obstacle = 1;

    /// <summary>Objects are numbered from the one after this.</summary>
    public const uint ObjectBase = 2;

    /// <summary>What a position outside the grid holds.</summary>
    public const uint Invalid = uint.MaxValue;

    /// <summary>Cells along one side. The size comes from a document, and each cell takes memory.</summary>
    private const int MaxSide = 1024;

    private readonly Dictionary<uint, OrvGridObj> mObjMaps = [];
    private OrvGridMapData mMapData;
    private uint[] mMaps = [];
    private bool mInited;

    /// <summary>
    /// Each grid counts its own objects: with one count for all, a second grid would give out numbers that are taken.
    /// </summary>
    private uint _obj_guid;

    public int Width => mMapData.mapWidth;
    public int Height => mMapData.mapHeight;
    public float DUnitSize => mMapData.unitSize;

    /// <summary>The world position of cell (0, 0).</summary>
    public Vector2 DStartPoint { get; private set; }

    /// <summary>Builds the grid that a document describes.</summary>
    public void Init(string data)
    {
        LoadMapData(data);
        Build();
    }

    /// <summary>Builds a grid without obstacles.</summary>
    public void Init(int w, int h, float unit_size, Vector2 start_point)
    {
        mMapData = new()
        {
            mapWidth = w,
            mapHeight = h,
            unitSize = unit_size,
            startPoint_x = start_point.X,
            startPoint_y = start_point.Y,
        };
        Build();
    }

    public bool LoadMapData(string data)
    {
        mMapData = OrvGridMapData.Read(data);
        return true;
    }

    /// <summary>Frees all cells but the obstacles.</summary>
    public void InitMap()
    {
        OrvAssert.Supported(Width <= MaxSide && Height <= MaxSide, $"A map has at most {MaxSide} cells a side, not {Width} x {Height}.");
        mMaps = new uint[Width * Height];
        MarkObstacles(Obstacle);
    }

    public void ClearAllObstacle() => MarkObstacles(Free);

    /// <summary>The grid's document. Cells that objects hold become obstacles.</summary>
    public string Save()
    {
        mMapData.obstacle_coords = [];
        for (int x = 0; x < Width; x++)
            for (int y = 0; y < Height; y++)
                if (GetGuid(x, y) != Free)
                    mMapData.obstacle_coords.AddRange([x, y]);
        return mMapData.Write();
    }

    public void Clear()
    {
        mObjMaps.Clear();
        mMaps = [];
        mInited = false;
    }

    public void ResetGuid() => _obj_guid = ObjectBase;

    public uint NextValidGuid() => ++_obj_guid;

    public uint GetGuid(int x, int y) => Contains(x, y) ? mMaps[IndexOf(x, y)] : Invalid;

    public void ReleaseGrid(int x, int y) => SetGuid(x, y, Free);

    /// <summary>Whether a cell is free for an object; 0 asks only whether the cell exists.</summary>
    public bool CanbeOccupied(int x, int y, uint guid) =>
        Contains(x, y) && (guid == Free || mMaps[IndexOf(x, y)] is var held && (held == Free || held == guid));

    /// <summary>Whether a square lies inside the grid.</summary>
    public bool CanbeOccupiedArea(int x, int y, int size) => CanbeOccupiedArea(x, y, size, Free);

    /// <summary>Whether an object can stand at a cell.</summary>
    public bool CanbeOccupiedArea(int x, int y, OrvGridObj? source) =>
        source is not null && CanbeOccupiedArea(x, y, source.size, source.guid);

    /// <summary>Puts an object at a cell where it can stand.</summary>
    public void Station(int x, int y, OrvGridObj source)
    {
        TakeOff(source);
        ForceStation(x, y, source.size, source.size, source.guid);
        (source.lb_x, source.lb_y) = (x, y);
    }

    /// <summary>Fills a rectangle, as far as it lies inside the grid, whatever stands there.</summary>
    public void ForceStation(int x, int y, int w, int h, uint guid)
    {
        for (int cx = x; cx < x + w; cx++)
            for (int cy = y; cy < y + h; cy++)
                SetGuid(cx, cy, guid);
    }

    public bool ContainGrid(OrvGridObj source, int tx, int ty) => source.Covers(tx, ty);

    public bool ContainGrid(int sx, int sy, int size, int tx, int ty) =>
        tx >= sx && tx < sx + size && ty >= sy && ty < sy + size;

    /// <summary>The world position of a cell's lower left corner.</summary>
    public void GridToWorldPos(int x, int y, out Vector2 pos) =>
        pos = new(mMapData.startPoint_x + x * DUnitSize, mMapData.startPoint_y + y * DUnitSize);

    /// <summary>The cell at a world position; positions outside give the nearest cell at the edge.</summary>
    public void WorldToGridPos(Vector2 pos, out int x, out int y)
    {
        x = Math.Clamp((int)((pos.X - mMapData.startPoint_x) / DUnitSize), 0, Width - 1);
        y = Math.Clamp((int)((pos.Y - mMapData.startPoint_y) / DUnitSize), 0, Height - 1);
    }

    private void Build()
    {
        OrvAssert.Supported(Width > 0, "The width should not be less than 0!!!");
        OrvAssert.Supported(Height > 0, "The height should not be less than 0!!!");
        OrvAssert.Supported(DUnitSize > 0, "The unit should not be less than 0!!!");
        DStartPoint = new(mMapData.startPoint_x, mMapData.startPoint_y);
        ResetGuid();
        InitMap();
        mInited = true;
    }

    private void MarkObstacles(uint value)
    {
        List<int> cells = mMapData.obstacle_coords ?? [];
        OrvAssert.Supported(cells.Count % 2 == 0, "Map obstacle data error!!!");
        for (int i = 0; i < cells.Count; i += 2)
        {
            OrvAssert.Supported(
                Contains(cells[i], cells[i + 1]), $"Map obstacle ({cells[i]}, {cells[i + 1]}) lies outside the map.");
            SetGuid(cells[i], cells[i + 1], value);
        }
    }

    private bool CanbeOccupiedArea(int x, int y, int size, uint guid)
    {
        if (!mInited || size <= 0 || !Contains(x, y) || !Contains(x + size - 1, y + size - 1))
            return false;
        for (int cx = x; cx < x + size; cx++)
            for (int cy = y; cy < y + size; cy++)
                if (!CanbeOccupied(cx, cy, guid))
                    return false;
        return true;
    }

    private void TakeOff(OrvGridObj source)
    {
        if (source.IsPlaced)
            ForceStation(source.lb_x, source.lb_y, source.size, source.size, Free);
        source.TakeOff();
    }

    private bool Contains(int x, int y) => (uint)x < (uint)Width && (uint)y < (uint)Height && mMaps.Length > 0;

    private int IndexOf(int x, int y) => x * Height + y;

    private void SetGuid(int x, int y, uint guid)
    {
        if (Contains(x, y))
            mMaps[IndexOf(x, y)] = guid;
    }
}
