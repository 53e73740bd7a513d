/*
 * Checks the rules of the map: where a guild building may stand, where a march may go, which
 * changes are pushed to a client and who may see an arena. Most tests send requests from one
 * signed-in player to a server in this process, whose clock stands still. The test of marches
 * needs no server and moves a Board of its own from time to time by Advance.
 */
using ProtoMsg;

namespace LocalServer.Tests;

public sealed class MapServiceTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("server").FullName;
    private readonly Server server;
    private readonly SocketClient player;

    public MapServiceTests()
    {
        server = new Server(new ServerOptions(folder) { Clock = new StoppedClock() });
        player = SocketClient.SignIn(server, "anna");
    }

    /// <summary>
    /// Columns 109 and 110 mark the edge of the territory: the first is accepted, the second
    /// refused. With the largest numbers, adding a building's size must not wrap round to a valid
    /// place.
    /// </summary>
    [Theory]
    [InlineData(106u, 202u, RequestCode.Code_SceneMap_GuildBuildPosIllegal)] // the home
    [InlineData(102u, 205u, RequestCode.Code_SceneMap_GuildBuildPosIllegal)] // a grove
    [InlineData(351u, 10u, RequestCode.Code_SceneMap_GuildBuildPosIllegal)]
    [InlineData(uint.MaxValue, int.MaxValue, RequestCode.Code_SceneMap_GuildBuildPosIllegal)]
    [InlineData(110u, 202u, RequestCode.Code_SceneMap_GuildBuildOutBuildField)]
    [InlineData(109u, 202u, RequestCode.Code_OK)]
    public void AGuildBuildingNeedsFreeTilesOfTheOwnTerritory(uint x, uint y, RequestCode code) => Assert.Equal(code, Build(x, y));

    /// <summary>
    /// The expected codes tell a target that is no valid position from one that is valid but
    /// blocked, like the tile at 102, 206.
    /// </summary>
    [Theory]
    [InlineData(106u, 202u, RequestCode.Code_SceneMap_TargetPosIllegal)]
    [InlineData(352u, 202u, RequestCode.Code_SceneMap_TargetPosIllegal)]
    [InlineData(5u, uint.MaxValue, RequestCode.Code_SceneMap_TargetPosIllegal)]
    [InlineData(102u, 206u, RequestCode.Code_SceneMap_TargetBlock)]
    [InlineData(107u, 199u, RequestCode.Code_OK)]
    public void AMarchNeedsATargetThatCanBeReached(uint x, uint y, RequestCode code)
    {
        var request = new MsgArmySetoutStarRequest { pos = new() { x = x, y = y }, pathType = 11 };
        Assert.Equal(code, (RequestCode)player.Request<MsgArmySetoutStarResponse>(request).code);
    }

    [Fact]
    public void AChangeIsPushedForEveryBlockThatItTouchesUntilTheMapIsClosed()
    {
        // Blocks are numbered row by row, 22 to a row: column 6 of row 12 is block 270. The
        // monster below covers the map's columns 111 and 112, which belong to blocks 270 and 271.
        const uint Home = 6 + 12 * 22;
        player.Request<PosISceneEntrysInfoResponse>(new PosISceneEntrysInfoRequest());

        // Its second column lies in the next block.
        server.Run(static zone => zone.Get<MapService>().TravellerOf(zone.Players.Single()).World
            .Place(SceneEntryType.SceneEntryType_SiegeMonster, new(111, 194), new(), Shape.TwoByTwo));
        SceneMapEventPush push = player.AwaitPush<SceneMapEventPush>();
        // A push can hold other changes too, so those without the lowest bit of freshtype are left
        // out. Sorting makes the order of the blocks irrelevant.
        Assert.Equal([Home, Home + 1],
            push.data.Where(static change => (change.freshtype & 1) != 0).Select(static change => change.posi).Order());
        var neighbour = player.Request<PosISceneEntrysInfoResponse>(new PosISceneEntrysInfoRequest { posi = { Home + 1 } });
        // The monster is listed in the second block as well, with the position of its first tile,
        // which lies outside that block.
        Assert.Contains(neighbour.entry[0].entrys, static entry => entry.data!.pos is { x: 111, y: 194 });

        player.Request<SceneMapCloseResponse>(new SceneMapCloseRequest());
        Assert.Equal(RequestCode.Code_OK, Build(109, 202));
        server.Tick();
        // TakePush doesn't wait for a push. This response comes after whatever the tick has sent,
        // so a push for the new building would have arrived by then.
        player.Request<SceneBaseInfoResponse>(new SceneBaseInfoRequest());
        Assert.Null(player.TakePush<SceneMapEventPush>());
    }

    [Fact]
    public void MarchesTurnAtTheirTimeHoweverLateThatIsSeen()
    {
        // Ten tiles take 15 seconds, so the marches arrive at 1015.
        const uint Start = 1000, Seconds = 15;
        var board = new Board(100, home: new(0, 0));
        SEntryPathInfo single = board.Plan(TeamMoveType.TeamMoveType_Camp, new(0, 0), new(10, 0), Start);
        SEntryPathInfo patrol = board.Plan(TeamMoveType.TeamMoveType_Camp, new(0, 0), new(10, 0), Start);
        int arrivals = 0;
        board.Send(new March(single) { OnArrival = () => arrivals++ });
        board.Send(new March(patrol) { Repeats = true });

        board.Advance(Start + Seconds + 5);
        // Seen at 1020, the way back still starts at 1015. With the time of the call instead, each
        // late tick would delay a march further.
        Assert.Equal((1, -1, Start + Seconds), (arrivals, single.status, single.starttime));

        board.Advance(Start + 1001 * Seconds + 5);
        // The patrol turns at 1000 + 15 × n. The 1001st turn is at 16015, and as 1001 is odd, it
        // is on its way back again. The single march got home long ago, without a second arrival.
        Assert.Equal((1, -1, Start + 1001 * Seconds), (arrivals, patrol.status, patrol.starttime));
        Assert.Same(patrol, Assert.Single(board.Marches).Info);
    }

    [Fact]
    public void AnArenaAnswersOnlyThoseWhoHaveEnteredIt()
    {
        // Refused before entering and again after leaving, so having been inside once isn't
        // enough.
        Assert.NotEqual(0u, Entries().code);
        player.Request<GuildMobaEnterMapResponse>(new GuildMobaEnterMapRequest());
        Assert.Equal(11, Entries().entrys.Count);
        player.Request<GuildMobaQuitMapResponse>(new GuildMobaQuitMapRequest());
        Assert.NotEqual(0u, Entries().code);

        GuildMobaSceneEntrysInfoResponse Entries() =>
            player.Request<GuildMobaSceneEntrysInfoResponse>(new GuildMobaSceneEntrysInfoRequest());
    }

    public void Dispose()
    {
        player.Dispose();
        server.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    private RequestCode Build(uint x, uint y) =>
        (RequestCode)player.Request<MsgCreateGuildBuildingResponse>(new MsgCreateGuildBuildingRequest
        {
            buildId = 1,
            pos = new() { x = x, y = y }
        }).code;

    /// <summary>No march turns round, which would be pushed too.</summary>
    private sealed class StoppedClock : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => DateTimeOffset.UnixEpoch.AddYears(50);
    }
}
