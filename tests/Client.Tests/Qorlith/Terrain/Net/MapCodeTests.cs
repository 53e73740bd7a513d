/*
 * Checks the numbers that entries, arena buildings and territory leave in the tile arrays, and the
 * ranges and script switches that go with them. The constructor opens the map before each test,
 * and most tests then write to the tile at X, Y or at the world's edge and read the arrays back.
 * The tables of Look records go through AssertDrawn, which clears the cache, stores one entry and
 * compares its building code and effects. In a building code the last four digits are the picture,
 * the two before them the tile's place in the footprint, and the leading two the footprint's size.
 */
using ProtoMsg;
using static ProtoMsg.SceneEntryType;

namespace Client.Tests;

/// <summary>What entries and territory write into the tile arrays.</summary>
public class MapCodeTests : MapTest
{
    private const int X = 200, Y = 100;

    public MapCodeTests() => OpenMap();

    [Fact]
    public void EachKindOfEntryHasItsPictureAndEffects()
    {
        uint me = (uint)Map.CharId;
        var enraged = new ActGuildMonsterInfo { guildMonster = true, guildMonsterState = 2 };
        // This home carries the player's own id and every flag at once, and its five effects are
        // expected in exactly this order.
        SEntryHome busy = new() { charid = me, hasShield = true, status = 1, statusTime = Now + 1, nemesisArround = true };
        (busy.hasFortArroundBuff, busy.strongholdAround) = (true, true);
        // A status whose time is already Now gives no effect, while one that ends a second later
        // does. A skin wins over an office, and empty guildMon and digMon records leave an
        // ordinary monster's picture. The code 33_110_401 is picture 401 in the middle of a 3 by 3
        // footprint, so its effects are looked up one tile back on both axes, through Corner = -1.
        Assert.All<Look>(
        [
            new(SceneEntryType_Home, new() { home = new() }, 100, []),
            new(SceneEntryType_Home, new() { home = new() { homelvl = 25, status = 2, statusTime = Now + 1 } }, 102, [1]),
            new(SceneEntryType_Home, new() { home = new() { officialId = 1, status = 1, statusTime = Now, nemesisArround = true } }, 103,
                []),
            new(SceneEntryType_Home, new() { home = new() { officialId = 1, skin = 5 } }, 104, []),
            new(SceneEntryType_Home, new() { home = busy }, 100, [0, 2, 9, 6, 12]),
            new(SceneEntryType_ResOil, new() { res = new() { level = 5 } }, 202, []),
            new(SceneEntryType_Occupy, new(), 105, []),
            new(SceneEntryType_WorldMonster, new() { monster = new() { level = 1000 } }, 300, []),
            new(SceneEntryType_ActMonster, new() { monster = new() { level = 1, guildMon = new(), digMon = new() } }, 300, []),
            new(SceneEntryType_ActMonster, new() { monster = new() { digMon = new() { monsterBaseId = 1 } } }, 304, []),
            new(SceneEntryType_ActMonster, new() { monster = new() { level = 1, guildMon = enraged } }, 22_000_301, [8]) { AlsoAt = 1 },
            new(SceneEntryType_EliteMonster, new() { elite = new() { type = 1, level = 1 } }, 302, []),
            new(SceneEntryType_Fort, new() { fort = new() { subType = 1 } }, 33_110_401, [5]) { Corner = -1 },
            new(SceneEntryType_Fort, new() { fort = new() { subType = 1, hasShield = true } }, 33_110_401, [4]) { Corner = -1 },
            new(SceneEntryType_Govt, Shielded(new()), 33_110_402, [7]) { Corner = -1 },
            new(SceneEntryType_Turret, Shielded(new() { turret = new() { subType = 1 } }), 22_000_403, [8]),
            new(SceneEntryType_Stronghold, Shielded(new() { stronghold = new() { subtype = 1 } }), 33_110_405, [11]) { Corner = -1 },
            new(SceneEntryType_Fortress, Shielded(new() { fortress = new() { subtype = 1 } }), 33_110_407, [10]) { Corner = -1 },
            // Outside the arenas their buildings are the scripts' matter.
            new(SceneEntryType_MobaGate, new() { mobaBuild = new() { buidingid = 2 } }, 409, [27]),
        ], AssertDrawn);

        static SEntryData Shielded(SEntryCenterBuild building)
        {
            // The shield is set on the record passed in, so each row needs a building of its own.
            building.hasShield = true;
            return new() { centerBuild = building };
        }
    }

    [Fact]
    public void ArenaBuildingsShowShieldDamageAndOwnership()
    {
        // The arena must be open first, because outside it the same gate gets another picture and
        // another effect.
        Press("WorldMap", "arena");
        // A gate held by a team shows one effect, one with a garrison of 1 out of 9 another, and
        // an empty one none. A ruled and shielded fort shows only its shield.
        Assert.All<Look>(
        [
            new(SceneEntryType_MobaGate, Building(new() { buidingid = 3, broken = true, hasShield = true, rulingTeam = 1 }), 22_000_501,
                [11, 25]),
            new(SceneEntryType_MobaGate, Building(new() { buidingid = 2, rulingTeam = 1 }), 22_000_500, [21]),
            new(SceneEntryType_MobaGate, Building(new() { buidingid = 2, garrisons = { new() }, maxcityguard = 9 }), 22_000_500, [22]),
            new(SceneEntryType_MobaGate, Building(new() { buidingid = 2, maxcityguard = 9 }), 22_000_500, []),
            new(SceneEntryType_MobaCenter, Building(new() { buidingid = 1, hasShield = true, rulingTeam = 2 }), 33_110_502,
                [10, 13]) { Corner = -1 },
            new(SceneEntryType_MobaFort, Building(new() { buidingid = 2, rulingTeam = 1, hasShield = true }), 22_000_500, [11]),
            new(SceneEntryType_MobaSmallBuild, Building(new() { buidingid = 8 }), 22_000_503, []),
        ], AssertDrawn);

        static SEntryData Building(SEntryMobaBuild building) => new() { mobaBuild = building };
    }

    [Fact]
    public void AFootprintContinuesAcrossTheEdgeAndTellsEachTileItsPlace()
    {
        // Shape 1 covers 2 by 2 tiles and the world is 352 tiles wide, so the second column lands
        // on x = 0. The place digits count x first and then y: 22_100_037 is one tile along x,
        // 22_010_037 one along y.
        Net.mapData.SetPicture(1, 37, At(351, 20));

        Assert.Equal(
            [22_000_037, 22_010_037, 22_100_037, 22_110_037],
                [BuildCodeAt(351, 20), BuildCodeAt(351, 21), BuildCodeAt(0, 20), BuildCodeAt(0, 21)]);
    }

    [Fact]
    public void AnEntryWhoseShapeHasNoRowGetsNeitherPictureNorEffects()
    {
        // No shape has this size, so the fort's entry is reported once and leaves code 0 instead
        // of half a building.
        Main.Instance.TableMgr.GetMapBuildingDataByID(1301)!.size = 99;
        AssertDrawn(new(SceneEntryType_Fort, new() { fort = new() { subType = 1 } }, 0, []));
        Assert.Single(TakeProblems());
    }

    [Fact]
    public void OnlyAnOpenStrongholdGetsARangeAndEachTileOnlyOne()
    {
        SceneObject ranges = Map.RangeMgr!.Owner;
        // The map may have ranges already, so only children added after this count are looked at.
        int before = ranges.ChildCount;
        Map.SetSEntryData(Entry(SceneEntryType_Stronghold, X, Y, new() { centerBuild = new() { stronghold = new() { subtype = 1 } } }));
        Assert.Equal(before, ranges.ChildCount);

        Map.RangeMgr.SetRange(X, Y, 2, 3);
        // The tile has its range by now, so the second call must change nothing.
        Map.RangeMgr.SetRange(X, Y, 5, 5);

        FortRangeEffect range = Assert.Single(ranges.Children.Skip(before)).Get<FortRangeEffect>()!;
        Assert.Equal(Map.GetCurPosToWorldPos(X, Y, 1) + new Vector3(8, 0, 0), range.Owner.Position);
        // Sizes follow 128 * n - 16: 2 gives 240 and 3 gives 368. The 5 by 5 of the second call
        // would give 624.
        Assert.Equal((240, 368, 240, 368), (range.maxRange!.Width, range.maxRange.Height, range.effectWidht!.To, range.effectHeight!.To));
    }

    [Fact]
    public void ATerritoryCodeHoldsTheGuildAndItsColoursPlaceInThePalette()
    {
        int palette = Main.Instance.TableMgr.GetUnionBadgeColorList().Length;
        // The code is guild * 256 + colour, so guild 300 starts at 76_800. Colours count from 1,
        // and a badge beyond the palette gets the last one.
        foreach ((uint badge, int color) in (ReadOnlySpan<(uint, int)>)[(10_523, 5), (42, 1), (99_999, palette)])
        {
            Net.borderData.SetBorderData(X, Y, new MapGuildBlock { guildid = 300, guildbadge = badge });
            Assert.Equal(76_800 + color, World.WorldInfo.WBlockMap.GetTerritory(new Vec2Int(X, Y)));
        }
    }

    [Fact]
    public void TerritoryQueriesKnowNoNeighbourAcrossTheEdgeAndNoGuildZero()
    {
        BorderData borders = Map.GetBorderData()!;
        borders.Add(new MapGuildBlock { guildid = 4, pos = { At(351, 5) } });

        // The tile (350, 5) belongs to nobody: it must not pass as guild 0's own, nor as an
        // enemy's to guild 3.
        Assert.Equal((true, false, false),
            (borders.IsSelfBorder(351, 5, 4), borders.IsSelfBorder(351, 5, 3), borders.IsSelfBorder(350, 5, 0)));
        Assert.Equal((false, true, false),
            (borders.IsEnemyBorder(351, 5, 4), borders.IsEnemyBorder(351, 5, 3), borders.IsEnemyBorder(350, 5, 3)));
        Assert.All<(int X, int Y)>([(350, 5), (351, 4), (351, 6)], tile => Assert.True(borders.IsSelfNeighboringBorder(tile.X, tile.Y, 4)));
        // The tile (0, 5) touches the territory only across the edge, (350, 4) only at a corner,
        // and (351, 5) is the territory itself without a neighbour of its guild.
        Assert.All<(int X, int Y)>([(0, 5), (351, 5), (350, 4)], tile => Assert.False(borders.IsSelfNeighboringBorder(tile.X, tile.Y, 4)));
    }

    [Fact]
    public void TheScriptsSwitchesAreAskedForUntilTheyGiveOne()
    {
        // The first answer is empty, so the second query asks again and gets a usable one. That
        // answer has to be kept, since the list is then used up and the last query must still
        // succeed.
        var switches = new HudSwitches();
        ScriptHost.Scripts.Run("""
            local answers = { "", "0,x,2" }
            function WorldMapHUD.GetSwitch_MapHUDInfo4Luas() return table.remove(answers, 1) end
            function WorldMapHUD.GetSwitch_PathHUDInfo4Luas() return "7,1;8,0;7,0;9" end
            """);

        Assert.Equal([false, true, false, false, false, true], ((int[])[2, 2, 1, 3, -1, 2]).Select(switches.ForEntry));
        // The first pair for 7 counts and the later 7,0 does not undo it. A number without a
        // value, like 9, is off, as is one not listed.
        Assert.Equal([true, false, false, false], ((int[])[7, 8, 9, 10]).Select(switches.ForMarch));
    }

    private static void AssertDrawn(Look look)
    {
        // All rows use the same tile, so what the row before has left there must go first.
        Net.ClearAllCache();
        Map.SetSEntryData(Entry(look.Kind, X, Y, look.Entry));
        Assert.Equal(look.Code, BuildCodeAt(X, Y));
        Assert.Equal(look.Effects, EffectsAt(X + look.Corner, Y + look.Corner));
        // With AlsoAt at 0 this reads the same tile again; only footprints with effects on a
        // second tile set it.
        Assert.Equal(look.Effects, EffectsAt(X + look.Corner + look.AlsoAt, Y + look.Corner));
    }

    /// <param name="Code">On the entry's own tile.</param>
    private sealed record Look(SceneEntryType Kind, SEntryData Entry, int Code, int[] Effects)
    {
        /// <summary>From the entry's tile to that of its effects, on both axes.</summary>
        public int Corner { get; init; }

        /// <summary>From there along x to another tile that has them.</summary>
        public int AlsoAt { get; init; }
    }
}
