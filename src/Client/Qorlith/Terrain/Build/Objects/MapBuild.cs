namespace Qorlith;

/// <summary>The objects that stand in the view, one cell a tile.</summary>
public sealed class MapBuild
{
    /// <summary>Build codes up to this are a bare picture; larger ones carry a footprint.</summary>
    private const int MaxPicture = 9999;

    private World world = null!;
    private int width, height;
    private SMCInfo?[] cells = [], movedCells = [];

    public void Init(int w, int h, World root)
    {
        (width, height, world) = (w, h, root);
        cells = new SMCInfo[w * h];
        movedCells = new SMCInfo[w * h];
    }

    /// <returns>-1 outside the view.</returns>
    public int CellAt(int column, int row) =>
        (uint)column < (uint)width && (uint)row < (uint)height ? row + height * (width - 1 - column) : -1;

    public SMCInfo? GetCacheBuildSMCInfo(int index) => index < 0 ? null : cells[index];

    public SceneObject? GetCacheBuildTrf(int index) => GetCacheBuildSMCInfo(index)?.trf;

    /// <summary>Objects that are still in view only change their cells; the others go back to their batches.</summary>
    public void ClearView()
    {
        QuadRect view = world.worldMapUpdata.CurRect;
        Array.Clear(movedCells);
        for (int i = 0; i < cells.Length; i++)
        {
            if (cells[i] is not { } info)
                continue;
            bool isInView = WorldData.RectContainsGreater(view, info.wPosX, info.wPosY);
            int cell = isInView ? CellAt(info.wPosX - (int)view.MinX, info.wPosY - (int)view.MinY) : -1;
            if (cell >= 0)
                movedCells[cell] = info;
            else
                ClearBuildCache(i);
        }
        (cells, movedCells) = (movedCells, cells);
    }

    public void ClearBuildCache(int cell)
    {
        if (cells[cell] is { } info && (info.mX == 0 || info.mY == 0))
            BatchOf(info.smc_id)?.Pop(info);
        cells[cell] = null;
    }

    /// <summary>Makes a cell show what its tile's build code says.</summary>
    /// <returns>Whether that counts as a placement.</returns>
    public bool UpdateBuild(int x, int y, int cell, int lindex)
    {
        int code = world.WorldInfo.WBlockMap.GetBuild(lindex);
        if (code < 0)
            return false;
        if (cells[cell] is { } shown && shown.smc_id == code)
        {
            shown.RefreshLabel((int)WorldHUDType.BUILDING, DataIndex(x, y));
            return false;
        }
        ClearBuildCache(cell);
        SetBuild(x, y, cell, lindex);
        return code > 0;
    }

    /// <summary>Places a tile's object. Of a footprint only the first tile has one, which stands in the middle of all.</summary>
    public void SetBuild(int x, int y, int cell, int lindex)
    {
        WorldData terrain = world.WorldInfo;
        int code = terrain.WBlockMap.GetBuild(lindex);
        bool hasFootprint = code > MaxPicture;
        if (code <= 0 || hasFootprint && (Digit(code, 5) != 0 || Digit(code, 4) != 0))
            return;

        var position = new Vector3(0, world.Build_Offset_Height, 0);
        terrain.LBlockMap.WLogicPos2WorldPos(ref position, x, y, terrain);
        if (hasFootprint)
            position += new Vector3(Digit(code, 7) - 1, 0, Digit(code, 6) - 1) * (terrain.LogicBlockSize / 2);

        SMCInfo? info = BatchOf(code)?.Push(code % 100, position, (int)WorldHUDType.BUILDING, DataIndex(x, y), auto_clear: true);
        cells[cell] = info;
        if (info == null)
            return;
        info.smc_id = code;
        (info.wPosX, info.wPosY) = (x, y);
        info.IsMulit = hasFootprint;
        if (hasFootprint)
            (info.CenterWPos, info.mX, info.mY) = (position, 0, 0);
    }

    private static int Digit(int code, int position) => WorldMapUpdata.GetNumberPos(code, position);

    /// <summary>The hundreds of a picture name its batch, from 1.</summary>
    private SkinMeshCombine? BatchOf(int code)
    {
        int picture = code % (MaxPicture + 1), index = picture / 100 - 1;
        if (world.SMC is { } batches && (uint)index < (uint)batches.Length && batches[index] != null)
            return batches[index];
        MapLog.Skipped($"The picture {picture}, which has no batch,");
        return null;
    }

    /// <summary>The key by which a label finds its entry.</summary>
    private int DataIndex(int x, int y)
    {
        WorldData terrain = world.WorldInfo;
        return TileMath.Mod(x, terrain.LogicServerSizeX) + terrain.LogicServerSizeY * TileMath.Mod(y, terrain.LogicServerSizeY);
    }
}
