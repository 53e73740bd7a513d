using LocalServer;
using Protocol;
using ProtoMsg;

namespace Client.Tests;

/// <summary>The whole client on the map of its local server. Both have one clock, which moves only when the test plays.</summary>
public abstract class MapTest : WholeClientTest
{
    /// <summary>For the layers to place all that is in view, and for the curtain to lift.</summary>
    private const int SettleFrames = 35;

    protected static WorldMapMgr Map => WorldMapMgr.instance!;

    protected static World World => Map.world!;

    protected static WorldMapNet Net => World.worldMapNet;

    protected static List<TLine> Lines => World.worldMapUpdata.worldMapAircraft.Tlines;

    protected static uint Now => (uint)GameTime.GetSecTime();

    protected static Position At(int x, int y) => new() { x = (uint)x, y = (uint)y };

    protected static SEntryData Entry(SceneEntryType kind, int x, int y, SEntryData? entry = null, uint shape = 0)
    {
        entry ??= new SEntryData();
        entry.data = new SEntryBaseData { uid = (ulong)(x * 1000 + y), entryType = (uint)kind, pos = At(x, y), posblockid = shape };
        return entry;
    }

    protected static int BuildCodeAt(int x, int y) => World.WorldInfo.WBlockMap.GetBuild(new Vec2Int(x, y));

    protected static int[] EffectsAt(int x, int y) =>
        World.WorldInfo.WBlockMap.GetEffect(World.WorldInfo.WBlockMap.IndexOf(x,
            y)) is { } effects ? effects.innerArray[..effects.Count] : [];

    /// <summary>The object that stands on a tile of the view.</summary>
    protected static SMCInfo? ShownAt(int x, int y)
    {
        WorldMapBuild layer = World.worldMapUpdata.worldMapBuild;
        return layer.mapBuild.GetCacheBuildSMCInfo(layer.mapBuild.CellAt(x - layer.StartPos.x, y - layer.StartPos.y));
    }

    protected static string TextOf(string menu, string path) => Menus.FindMenu(menu)!.Owner.FindChild(path)!.Get<Label>()!.Text;

    /// <summary>Signs in and presses the city's button.</summary>
    protected void OpenMap()
    {
        ServerClock.Stop();
        StartClient();
        GameTime.DeviceClock = ServerClock;
        GameTime.SetServerTime((int)ServerClock.GetUtcNow().ToUnixTimeSeconds());
        Press("MainCityUI", "world");
    }

    protected void Press(string menu, string path)
    {
        Click(menu, path);
        Settle();
    }

    /// <summary>Waits until the client has all that the server has to tell, and shows it.</summary>
    protected void Settle()
    {
        for (int round = 0; round < 2; round++)
        {
            CatchUp();
            Frames(round == 0 ? 3 : SettleFrames);
        }
    }

    /// <summary>Lets seconds pass on both sides.</summary>
    protected void Play(int seconds)
    {
        for (int i = 0; i < seconds; i++)
        {
            Frames(30);
            ServerClock.Advance(TimeSpan.FromSeconds(1));
            CatchUp();
        }
        Frames(5);
    }

    protected void Jump(int x, int y)
    {
        Map.GoPos(x, y);
        Settle();
    }

    /// <summary>Moves the camera as a drag would, without a jump.</summary>
    protected static void Slide(int x, int y)
    {
        Map.worldCamera!.Owner.Position = Map.GetCurPosToWorldPos(x, y, 0);
        Frames();
    }

    protected void TapTile(int x, int y) => TapWorld(Map.GetCurPosToWorldPos(x, y, 0));

    protected void TapWorld(Vector3 point)
    {
        Vector3 onScreen = World.WCamera!.ToScreen(World.CW!.Displace(point));
        Click(onScreen.X, onScreen.Y);
    }

    /// <summary>Drags the ground by pixels from the middle of the window, and rests before letting go.</summary>
    protected void Drag(float x, float y)
    {
        const int Steps = 6;
        Device.Input.Pointer = new Vector2(640 - x / 2, 360 - y / 2);
        Frames();
        Device.Input.Press(Key.LeftButton);
        Frames();
        for (int i = 0; i < Steps; i++)
        {
            Device.Input.Pointer += new Vector2(x, y) / Steps;
            Frames();
        }
        Frames(12);
        Device.Input.Release(Key.LeftButton);
        Frames(2);
    }

    protected T OnWorld<T>(Func<Board, T> action) =>
        Server.Run(zone => action(zone.Get<MapService>().TravellerOf(zone.FindPlayer(BrennkitManager.instance.loginId)!).World));

    /// <summary>Every tile in view has the server's entry and territory, and each entry its object.</summary>
    protected void AssertViewIsTheServers()
    {
        // The ring surely covers what the camera sees, but not the whole of the view's square.
        const int Behind = 5, Ahead = 12;
        foreach (Tile seen in new Tile(Map.CenterPos.x, Map.CenterPos.y).Square(-Behind, Ahead))
        {
            var tile = new Tile(TileMath.Mod(seen.X, Tile.WorldSize), TileMath.Mod(seen.Y, Tile.WorldSize));
            (byte[] entry, uint guild) = OnWorld(world =>
                (world.At(tile) is { } found ? Codec.Encode(found) : [], world.Territory.GetValueOrDefault(tile)?.Id ?? 0));
            Assert.True(entry.SequenceEqual(Map.TileInfo(tile.X, tile.Y)), $"The entry of {tile} differs.");
            Assert.Equal(guild, (uint)World.WorldInfo.WBlockMap.GetTerritory(new Vec2Int(tile.X, tile.Y)) / 256);
            int code = BuildCodeAt(tile.X, tile.Y);
            Assert.Equal(entry.Length > 0, code > 0);
            bool carriesObject = code > 0 && code / 10_000 % 100 == 0;
            Assert.Equal(carriesObject ? code : null, ShownAt(seen.X, seen.Y)?.smc_id);
        }
    }
}
