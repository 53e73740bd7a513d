namespace Qorlith;

/// <summary>The building layer: walks through the view's tiles after each change, and places a few objects per frame.</summary>
public sealed class WorldMapBuild
{
    private const int PlacementsPerFrame = 5;

    public readonly MapBuild mapBuild = new();
    public readonly MapBuildEffect mapBuildEffect = new();
    public BuildState buildState;

    /// <summary>The view's minimum tile.</summary>
    public Vec2Int StartPos;

    /// <summary><see cref="StartPos"/> as the last pass found it.</summary>
    public Vec2Int BuildStartPos;

    private World world = null!;
    private int nextCell;

    /// <summary>Of the view, in tiles.</summary>
    public int width { get; private set; }

    public int height { get; private set; }

    /// <summary>Of the world, in tiles.</summary>
    public int size { get; private set; }

    public void Init(World root)
    {
        world = root;
        width = root.CameraRig.width;
        height = root.CameraRig.height;
        size = root.WorldInfo.LogicServerSizeX;
        buildState = BuildState.Normal;
        mapBuild.Init(width, height, root);
        mapBuildEffect.Init(root);
    }

    public void UpdateBuild()
    {
        switch (buildState)
        {
            case BuildState.Start:
                ClearView();
                world.WorldInfo.HideAllSpriteForBuild(world.CameraRig.WCurdRect);
                break;
            case BuildState.Build:
                Builds();
                break;
            case BuildState.End:
                buildState = BuildState.Normal;
                break;
        }
    }

    /// <summary>Moves to the current view, drops what has left it, and begins a pass.</summary>
    public void ClearView()
    {
        QuadRect view = world.worldMapUpdata.CurRect;
        StartPos = new((int)view.MinX, (int)view.MinY);
        mapBuild.ClearView();
        mapBuildEffect.ClearView();
        nextCell = 0;
        buildState = BuildState.Build;
    }

    /// <summary>One frame of the pass.</summary>
    public void Builds()
    {
        BuildStartPos = StartPos;
        for (int placements = 0; placements < PlacementsPerFrame && nextCell < width * height; nextCell++)
        {
            (int row, int column) = Math.DivRem(nextCell, width);
            int x = StartPos.x + column, y = StartPos.y + row;
            int tileIndex = TileMath.Index(x, y, size, size);
            if (mapBuild.UpdateBuild(x, y, mapBuild.CellAt(column, row), tileIndex))
                placements++;
            mapBuildEffect.UpdateBuildEffect(x, y, tileIndex);
        }
        if (nextCell < width * height)
            return;
        buildState = BuildState.End;
        world.ApplySMC(-1);
    }

    /// <summary>The object on the tile that lies (sw, sh) before a given one, such as a footprint's first.</summary>
    public SceneObject? GetCacheBuildTrf(int x, int y, int sw, int sh) =>
        mapBuild.GetCacheBuildTrf(mapBuild.CellAt(Wrap(x) - sw - BuildStartPos.x, Wrap(y) - sh - BuildStartPos.y));

    public SMCInfo? GetCacheBuildSMCInfo(int x, int y) =>
        mapBuild.GetCacheBuildSMCInfo(mapBuild.CellAt(Wrap(x) - StartPos.x, Wrap(y) - StartPos.y));

    private int Wrap(int coordinate) => TileMath.Mod(coordinate, size);
}
