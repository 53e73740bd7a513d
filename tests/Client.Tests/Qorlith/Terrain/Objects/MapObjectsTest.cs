namespace Client.Tests;

/// <summary>The map without a server, whose tiles and marches the test writes itself.</summary>
public abstract class MapObjectsTest : LandTest
{
    protected const int X = 106, Y = 202;

    /// <summary>At the beginning of a second, where only <see cref="Pass"/> moves the clock.</summary>
    protected MapObjectsTest()
    {
        ServerClock.Stop();
        StartClient();
        GameTime.DeviceClock = ServerClock;
        ServerClock.Advance(TimeSpan.FromMilliseconds(1000 - GameTime.GetMilSecTime() % 1000));
    }

    protected static WorldMapMgr Map => WorldMapMgr.instance!;

    protected WorldMapBuild Layer => World.worldMapUpdata.worldMapBuild;

    /// <summary>The ids of the timed effects that play.</summary>
    protected IEnumerable<int> PlayingEffects => World.worldMapEffect!.effectCaches.Where(static effect => effect.IsUse).Select(static effect => effect.Id);

    protected void Open(int quality = 2) => OpenLand(X, Y, quality);

    /// <summary>Lets marches go on for some seconds.</summary>
    protected void Pass(double seconds)
    {
        ServerClock.Advance(TimeSpan.FromSeconds(seconds));
        Terrain.LineMgr.Update();
    }

    protected void SetBuild(int x, int y, int code) => Terrain.WBlockMap.SetBuild(new Vec2Int(x, y), code);

    protected void SetEffects(int x, int y, params int[] ids)
    {
        var list = new FastStack<int>();
        Array.ForEach(ids, list.Add);
        Terrain.WBlockMap.SetEffect(Terrain.WBlockMap.IndexOf(x, y), list);
    }

    /// <summary>Runs a whole pass of the building layer.</summary>
    protected void Redraw()
    {
        Map.UpdateSprite();
        FramesUntil(() => Layer.buildState == BuildState.Normal);
    }

    /// <summary>Places a picture on a tile.</summary>
    protected SMCInfo Show(int x, int y, int code)
    {
        SetBuild(x, y, code);
        Redraw();
        return Layer.GetCacheBuildSMCInfo(x, y)!;
    }

    /// <summary>Whether a combined mesh of its batch follows its bones.</summary>
    protected static bool IsDrawn(SMCInfo info) =>
        info.Owner.Parent!.GetAll<SkinnedRenderer>().Any(renderer => renderer.Enabled && renderer.Bones.Contains(info.smr!.Bones[0]));
}
