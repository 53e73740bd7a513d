namespace Client.Tests;

/// <summary>The sample content's map with nothing on it that a server sends.</summary>
public abstract class LandTest : WholeClientTest
{
    /// <summary>Two steps for each chunk, then a turn for each batch.</summary>
    protected const int SettleFrames = 2 * 9 + 14;

    protected World World { get; private set; } = null!;

    protected WorldData Terrain => World.WorldInfo;

    /// <summary>Opens the map in a client that is running.</summary>
    protected void OpenLand(int x, int y, int quality = 2, WorldMode mode = WorldMode.Normal, int frames = SettleFrames)
    {
        if (City is { } city)
            city.Active = false;
        GameSetting.instance.option.mQualityLevel = quality;
        ScriptHost.Scripts.Run($"function Global.GetMobaMode() return {(int)mode} end");
        World = ResourceLibrary.instance.GetWorldTerrainPrefab("WorldMap")!.Instantiate().GetInChildren<World>()!;
        WorldMapMgr.instance!.UsedLocalData = true;
        WorldMapMgr.instance.GoPos(x, y);
        Frames(frames);
    }

    protected void CloseLand()
    {
        World.Owner.Destroy();
        Frames();
    }

    protected Vector3 CenterOf(int x, int y)
    {
        Vector3 center = default;
        Terrain.LBlockMap.WLogicPos2WorldPos(ref center, x, y, Terrain);
        return center;
    }

    /// <summary>Puts the camera on a tile, and waits until the land is complete.</summary>
    protected void MoveTo(int x, int y, int frames = SettleFrames)
    {
        World.CameraRig.Owner.Position = CenterOf(x, y);
        Frames(frames);
    }
}
