/*
 * Checks which blocks the map requests as its centre moves, and what responses, pushes and errors
 * do to the entries, territory and marches it holds. The constructor opens the map, so every test
 * starts with a loaded ring of 3 by 3 entry blocks around the player's city. A block has 16 by 16
 * tiles and the number x + y * 22; territory uses blocks of 8 tiles with x + y * 44. Slide and
 * GoPos move the centre, after which the tests read the request objects in Net, while other tests
 * feed encoded responses straight to MapMsgDispose and PathMsgDispose. Settle lets the real
 * server's answers arrive before the view is compared with it.
 */
using Protocol;
using ProtoMsg;
using static ProtoMsg.SceneEntryType;

namespace Client.Tests;

/// <summary>Which blocks are requested when, and what becomes of responses, odd ones included.</summary>
public class WorldMapNetTests : MapTest
{
    public WorldMapNetTests() => OpenMap();

    private static List<uint> EntryBlocks => Net.msgPosISceneEntrysInfoRequest!.posi;

    [Fact]
    public void TheRingsOfEntriesAndBordersWrapAndThatOfMarchesDoesNot()
    {
        Map.GoPos(0, 0);

        // The ring lists each column of x from low to high y, starting one block back on both
        // axes: 483 is 21 + 21 * 22. The block of the centre is therefore the fifth.
        Assert.Equal([483u, 21, 43, 462, 0, 22, 463, 1, 23], EntryBlocks);
        // The field called center holds the first block of the ring, not the middle one.
        Assert.Equal(483u, Net.msgPosISceneEntrysInfoRequest!.center);
        // Marches leave out the blocks beyond the edge, so only four of the nine remain.
        Assert.Equal([0u, 22, 1, 23], Net.msgSceneMapPathInfoRequest!.posi);
        // The same ring in blocks of 8 tiles is 6 by 6 and starts two blocks back, at 44 - 2 = 42
        // on both axes.
        Assert.Equal((36, 42 + 42 * 44u), (Net.msgSceneMapGuildFieldRequest!.posi.Count, Net.msgSceneMapGuildFieldRequest.posi[0]));

        // Tile -3 lies in block 21.
        Map.GoPos(-3, 0);
        Assert.Equal(21u, EntryBlocks[4]);
    }

    [Fact]
    public void LeavingTheCheckRectangleRequestsOnlyTheNewBlocksAndEmptiesTheOldOnes()
    {
        (PosISceneEntrysInfoRequest? first, int moves) = (Net.msgPosISceneEntrysInfoRequest, 0);
        Map.OnCenterMoveEvent = () => moves++;
        // Tile 114 lies in block 7 already, 114 / 16, yet the ring around block 6 stays, so small
        // moves across a block's edge request nothing.
        Slide(114, 202);
        // Neither a move within the rectangle, nor a jump to where the camera is, may move it without the ring.
        Map.GoPos(114, 202);
        Frames(3);
        Assert.Same(first, Net.msgPosISceneEntrysInfoRequest);
        // Only the slide counts as a move; the jump to the same tile reports none.
        Assert.Equal(1, moves);
        Assert.NotEmpty(Net.mapData.SEntryData[5 + 12 * 22]);

        Slide(115, 202);

        // One tile further the ring covers x blocks 6 to 8, and only the column of 8 is new. The
        // request still names all nine blocks in viewPosi, and territory needs 3 * 4 blocks.
        Assert.Equal([8 + 11 * 22u, 8 + 12 * 22u, 8 + 13 * 22u], EntryBlocks);
        Assert.Equal((9, 12), (Net.msgPosISceneEntrysInfoRequest!.viewPosi.Count, Net.msgSceneMapGuildFieldRequest!.posi.Count));
        Assert.Empty(Net.mapData.SEntryData[5 + 12 * 22]);
        // Tile 80 is in block 5, outside the new ring, and still counts as valid; tile 60 does
        // not.
        Assert.True(Map.VaildTilePos(80, 202));
        Assert.False(Map.VaildTilePos(60, 202));
    }

    [Fact]
    public void APushRequestsAgainWhatItNamesInsideTheRingAndDropsWhatIsGone()
    {
        const uint Home = 6 + 12 * 22, Far = 3;
        // Neither this entry nor the territory below exists on the server, so both must vanish
        // once the block is requested again.
        Map.SetSEntryData(Entry(SceneEntryType_Barrack, 105, 207));
        Net.borderData.Add(new() { guildid = 9, pos = { At(105, 207) } });
        int paths = Map.PathVersion();
        OnServer(static player =>
            player.Push(new SceneMapEventPush { data = { new() { posi = Far, freshtype = 7 }, new() { posi = Home, freshtype = 5 } } }));
        Settle();

        // Block 3 is outside the ring and is passed over. The kind 5 renews entries and territory
        // but not marches, so the version of the paths stays. Entry block (6, 12) covers the
        // territory blocks 12 and 13 by 24 and 25.
        Assert.Equal([Home], EntryBlocks);
        Assert.Equal([12 + 24 * 44u, 12 + 25 * 44u, 13 + 24 * 44u, 13 + 25 * 44u], Net.msgSceneMapGuildFieldRequest!.posi);
        Assert.Equal(paths, Map.PathVersion());
        AssertViewIsTheServers();
    }

    [Fact]
    public void ABuildingAcrossTwoBlocksGoesWithItsOwnBlockAndStaysWhenTheOtherIsEmptied()
    {
        const int Own = 6 + 12 * 22, Other = Own + 1;
        // The fort stands on x 111 and 112, and 112 / 16 = 7 is already the next block. It belongs
        // to the block of its own position, 111 / 16 = 6.
        Net.mapData.Add(Entry(SceneEntryType_Fort, 111, 200, shape: 1));
        Net.mapData.Add(Entry(SceneEntryType_Barrack, 112, 199));

        Net.mapData.ClearCache(Other);
        // Emptying the neighbour removes its barrack but must not tear a hole into the fort.
        Assert.Equal([true, true, true, true, false], Known());
        Net.mapData.ClearCache(Own);
        Assert.Equal([false, false, false, false, false], Known());

        static bool[] Known() =>
            [IsKnown(111, 200), IsKnown(111, 201), IsKnown(112, 200), IsKnown(112, 201), IsKnown(112, 199)];

        static bool IsKnown(int x, int y) => Map.ShowTileInfo(x, y) is not null;
    }

    [Fact]
    public void ABlockThatComesBackLosesWhatALateResponseHasLeftInIt()
    {
        const uint Late = 9 + 12 * 22;
        // Tile 150 is in block 9, outside the ring of blocks 5 to 7, as if the answer had come
        // after the camera moved on.
        Net.MapMsgDispose(Codec.Encode(new PosISceneEntrysInfoResponse { entry = { new() { entrys = { Entry(SceneEntryType_Barrack, 150, 200) } } } }));
        Net.borderData.Add(new() { guildid = 9, pos = { At(150, 200) } });
        Net.PathMsgDispose(Codec.Encode(
            new SceneMapPathInfoV2Response { path = { March(900) }, data = { new() { pathid = 900, posi = { Late } } } }));
        Assert.Contains(900, Net.pathData.SEntryPathInfo.Keys);

        // The centre is now in block 8, so block 9 joins the ring. It has to be emptied on
        // entering, or the leftovers would stand beside the fresh data.
        Slide(130, 202);
        Settle();

        Assert.Contains(Late, EntryBlocks);
        Assert.Equal((null, 0u), (Map.ShowTileInfo(150, 200), Map.GetBorderData()!.GetGuildIdByXY(150, 200)));
        Assert.DoesNotContain(900, Net.pathData.SEntryPathInfo.Keys);
    }

    [Fact]
    public void AMoveIsReportedBeforeItCountsAndAJumpFromThereIsReportedToo()
    {
        // The handler itself jumps, first back to 106 and later to 180, so a jump arrives in the
        // middle of a move's report.
        var goals = new Queue<int>([106, 180]);
        var seen = new List<(int, bool)>();
        PosISceneEntrysInfoRequest? last = Net.msgPosISceneEntrysInfoRequest;
        Map.OnCenterMoveEvent = () =>
        {
            // The flag tells whether the request is still the old one at the time of the report.
            // It is for the two slides, whereas the jump to 180 has made its request before it
            // reports.
            seen.Add((Map.CenterX, ReferenceEquals(last, Net.msgPosISceneEntrysInfoRequest)));
            if (goals.TryDequeue(out int goal))
                Map.GoPos(goal, 202);
        };
        Slide(107, 202);
        Slide(108, 202);
        Frames(2);

        // The first jump led back to where the camera was, so nothing was requested for it.
        Assert.Equal([(107, true), (108, true), (180, false)], seen);
    }

    [Fact]
    public void TheFirstMoveRequestsEvenForTileZeroAndAClosedMapsResponseReachesNoOther()
    {
        // The answer to this jump is still under way when the map closes.
        Map.GoPos(180, 170);
        Menus.CloseMenu("WorldMap");
        Frames();
        City!.Active = false;
        ResourceLibrary.instance.GetWorldTerrainPrefab("WorldMap")!.Instantiate();
        int responses = 0;
        Map.onUpdateMapData = _ => responses++;
        // A new map must not take tile (0, 0) for a place it has already requested.
        Map.GoPos(0, 0);
        Settle();

        // The single response is the one for (0, 0); the closed map's would make it two.
        Assert.Equal(1, responses);
        Assert.False(Map.VaildTilePos(180, 170));
        AssertViewIsTheServers();
    }

    [Fact]
    public void FailedAndUndecodableResponsesReachTheScriptsAndCountButChangeNothing()
    {
        var failed =
            new PosISceneEntrysInfoResponse { code = 7, entry = { new() { entrys = { Entry(SceneEntryType_Barrack, 105, 201) } } } };
        // Both callbacks fill one list, so the three messages below must give three records.
        var seen = new List<byte[]>();
        (Map.onUpdateMapData, Map.onUpdatePathData, Net.mapVersion) = (seen.Add, seen.Add, 100_000_000);

        Net.MapMsgDispose(Codec.Encode(failed));
        Net.MapMsgDispose([0xFF]);
        Net.PathMsgDispose([0xFF]);

        // Two map responses from 100_000_000 on leave the version at 0, so the counter starts over
        // instead of growing without end.
        Assert.Equal((3, 0), (seen.Count, Map.MapVersion()));
        Assert.Equal([0xFF], Map.GetPathData()!);
        // Only the two undecodable messages are reported as problems; the response with code 7 is
        // not.
        Assert.Equal(2, TakeProblems().Length);
        Assert.NotEmpty(Net.pathData.SEntryPathInfo);
        Settle();
        AssertViewIsTheServers();
    }

    [Fact]
    public void EntriesAndMarchesWithMissingRecordsAndWildNumbersCostOnlyThemselves()
    {
        // Cast to int this becomes -6, so it tries both a huge number and a negative index.
        const uint Wild = uint.MaxValue - 5;
        var block = new PosIEntrysInfo
        {
            entrys = { new(), new() { data = new() { uid = 1 } },
            new() { data = new() { uid = 2, pos = new() { x = Wild } } } }
        };
        // One entry of each kind from 1 to 28 without the record that belongs to it, each on its
        // own tile.
        block.entrys.AddRange(Enumerable.Range(1, 28).Select(static kind => Entry((SceneEntryType)kind, 96 + kind, 193)));
        var wildHome = new SEntryHome { homelvl = 3, officialId = Wild, nationality = Wild, guildtitle = Wild };
        block.entrys.Add(Entry(SceneEntryType_Home, 105, 200, new() { home = wildHome }, shape: Wild));
        block.entrys.Add(Entry(SceneEntryType_Monster, 105, 199, new() { monster = new() { level = Wild } }));
        block.entrys.Add(Entry(SceneEntryType_Barrack, 105, 201));
        SEntryPathInfo wildMarch = March(902, static march => (march.posblockid, march.fortTitle, march.planeType) = (Wild, Wild, Wild));
        var border = new MapGuildBlock { guildid = 9, guildbadge = Wild, pos = { new() { x = Wild }, At(352, 0), At(100, 195) } };

        // The second round sends the same data again and must be silent, so a bad record is
        // reported once and not with every response.
        for (int again = 0; again < 2; again++)
        {
            Net.MapMsgDispose(Codec.Encode(new PosISceneEntrysInfoResponse { entry = { block } }));
            Receive(March(900, static march => march.sourcePos = null), March(901, static march => march.targetPos!.y = Wild), wildMarch);
            Net.borderBytes = Codec.Encode(new SceneMapGuildFieldResponse { fields = { border } });
            Net.SetBorderData();
            Settle();
            Assert.Equal(again == 0, TakeProblems().Length > 0);
        }

        // The wild home still gets its ordinary picture, the barrack after it is drawn, and the
        // city at (106, 202) stays. Only the monster with the wild level has no object.
        Assert.Equal((100, 105, 100, null),
            (ShownAt(105, 200)?.smc_id, ShownAt(105, 201)?.smc_id, ShownAt(106, 202)?.smc_id, ShownAt(105, 199)?.smc_id));
        // Marches without a source or with a target off the map get no line, while wild shape,
        // title and plane type do not stop 902.
        Assert.Equal([902], Lines.Select(static line => line.Trail.AircraftId).Where(static id => id >= 900));
        Assert.Equal(9u, Map.GetBorderData()!.GetGuildIdByXY(100, 195));
    }

    [Fact]
    public void OfTooManyMarchesThePlayersAreHeldFirstThenTheGuilds()
    {
        uint me = (uint)Map.CharId, guild = (uint)Map.GuildId;
        // The strangers come first in the response, so keeping the first ones would lose the
        // player's marches.
        Receive(
        [
            .. Enumerable.Range(1000, 150).Select(static id => March(id)),
            March(1, march => march.ownerguild = new() { guildid = guild }),
            March(2, march => march.tarGuildId = guild),
            March(3, march => march.charid = me),
            March(4, march => (march.tarcharid, march.pathType) = (me, 19)),
            March(5, march => (march.tarGuildId, march.pathType) = (guild, 19)),
        ], firstId: 5000);

        int[] held = [.. Net.pathData.SEntryPathInfo.Keys.Where(static id => id > 5000)];
        Assert.Equal(101, Net.pathData.SEntryPathInfo.Count);
        // The player's own and those aimed at the player come first, then the guild's. March 5005,
        // of type 19 against the guild, gets no such place, so the first stranger follows.
        Assert.Equal([5003, 5004, 5001, 5002, 6000], held[..5]);
        Map.FollowRebelSurround();
        // Of the marches held, 5004 is the one of type 19 aimed at the player.
        Assert.Equal(5004, Map.FollowId());
    }

    [Fact]
    public void ASiegesNameIsTranslatedOnceHoweverManyResponsesFollow()
    {
        Receive(March(900));
        // The second response meets a siege march whose name is translated already; translating it
        // again would spoil it.
        Receive(March(901));

        string name = TextManager.Instance.GetText("SiegeMonster_1");
        Assert.Equal(name, Net.pathData.SEntryPathInfo.Values.Single(static march => march.pathType == 15).charname);
    }

    [Fact]
    public void AMarchsLineHasTheColourOfTheFirstRuleThatHoldsAndEndsWithItsTime()
    {
        uint me = (uint)Map.CharId;
        var mates = new OwnerGuildInfo { guildid = (uint)Map.GuildId };
        (Action<SEntryPathInfo> Change, Color? Color)[] cases =
        [
            (march => (march.govtOfficial, march.charid) = (1, me), PathData.PathYellow),
            (march => (march.guildOfficialId, march.pathType) = (1, 15), PathData.PathYellow),
            (march => (march.govtOfficial, march.guildOfficialId) = (2, 77), PathData.PathRed),
            (march => (march.pathType, march.charid) = (15, me), PathData.PathWhite),
            (march => (march.pathType, march.charid) = (19, me), PathData.PathRed),
            (march => (march.pathType, march.charid) = (20, me), PathData.PathViolet),
            (march => (march.charid, march.ownerguild) = (me, mates), PathData.PathGreen),
            (march => march.ownerguild = mates, PathData.PathBlue),
            (march => march.starttime = Now - 60, PathData.PathRed),
            (march => march.starttime = Now - 61, null),
            (march => march.status = 0, null),
            (march => march.status = 3, null),
        ];
        List<Aircraft> queued = World.worldMapUpdata.worldMapAircraft.Aircrafts;

        // Several rows satisfy two rules to show which wins: an office of 1 before own and siege,
        // the types 15, 19 and 20 before own, and own before guild. A march of 60 s that began 60
        // s ago is still drawn, one second later it is not.
        Assert.All(cases, each =>
        {
            // The queue is emptied for each row, so no aircraft means no line and gives null.
            queued.Clear();
            Net.pathData.SetPathData(March(900, each.Change));
            Assert.Equal(each.Color, queued.SingleOrDefault()?.color);
        });
        // Status -1 swaps the ends, so the line runs from the target at 110 back to the source at
        // 100. The last row queued nothing, which makes this the first aircraft.
        Net.pathData.SetPathData(March(900, static march => march.status = -1));
        Assert.Equal((110, 100), (queued[0].startPosX, queued[0].endPosX));
    }

    [Fact]
    public void InAnArenaAnErrorKeepsTheEntriesAndDropsTheMarchesAndScriptsGetUnshiftedBytes()
    {
        Press("WorldMap", "guildarena");
        // The bytes for the scripts keep the x the server sent, while the client's own tiles are
        // read at shifted places such as (43, 43).
        Assert.Equal(11u, Codec.Decode<GuildMobaSceneEntrysInfoResponse>(Map.GetMapData()).entrys[0].data!.pos!.x);
        int version = Map.MapVersion();
        // Even an undecodable response raises the version, so the scripts notice it.
        Net.MapMsgDispose([0xFF]);
        Assert.Equal(version + 1, Map.MapVersion());
        Assert.Single(TakeProblems());
        using LogCapture log = Log.Capture();

        Net.MapMsgDispose(Codec.Encode(new GuildMobaSceneEntrysInfoResponse { code = 7 }));
        Net.PathMsgDispose(Codec.Encode(new GuildMobaSceneMapPathsInfoResponse { code = 8 }));

        Assert.NotNull(Map.ShowTileInfo(43, 43));
        // The scripts keep the gates, too.
        Net.mapData.WriteAllCodes();
        Assert.Equal(22_000_500, BuildCodeAt(46, 42));
        // Unlike the entries, the marches are cleared by a response with an error code.
        Assert.Empty(Net.pathData.SEntryPathInfo);
        Assert.Equal(
            ["GuildMobaSceneEntrysInfoResponse Error:7", "GuildMobaSceneMapPathsInfoResponse Error:8"],
            log.Lines.Select(static line => line.Text));
    }

    private static SEntryPathInfo March(int id, Action<SEntryPathInfo>? change = null)
    {
        // By default a stranger's outward march that starts now and lasts 60 s; change runs last
        // and can override each value.
        var march = new SEntryPathInfo
        {
            pathId = (uint)id,
            pathType = 8,
            charid = 77,
            status = 1,
            starttime = Now,
            time = 60,
            sourcePos = At(100, 200),
            targetPos = At(110, 205),
        };
        change?.Invoke(march);
        return march;
    }

    private static void Receive(params SEntryPathInfo[] marches) => Receive(marches, 0);

    /// <summary>As a response for two blocks of the ring.</summary>
    private static void Receive(SEntryPathInfo[] marches, uint firstId)
    {
        var response = new SceneMapPathInfoV2Response();
        foreach (SEntryPathInfo march in marches)
        {
            // Shifting the ids changes the caller's objects, and it must precede the block list,
            // which refers to the same id.
            march.pathId += firstId;
            response.path.Add(march);
            response.data.Add(new() { pathid = march.pathId, posi = { 6 + 12 * 22, 7 + 12 * 22 } });
        }
        Net.PathMsgDispose(Codec.Encode(response));
    }
}
