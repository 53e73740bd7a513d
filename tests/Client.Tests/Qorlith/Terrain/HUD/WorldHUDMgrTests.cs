/*
 * Checks the labels over the world map's tiles: how WorldHUDMgr builds, keeps and swaps the
 * WorldHUD it holds, what scripts hear of it, and how timers, badges, names and the shared
 * territory layer behave. Apart from the id arithmetic, each test calls Open first and then works
 * on the opened World. Show takes an entry and, if given, an existing label, and hands back the
 * label, so passing the same one twice tests an update instead of a creation. Read turns a label
 * into text, with bars between its widgets.
 */
using ProtoMsg;

namespace Client.Tests;

public sealed class WorldHUDMgrTests : LabelTest
{
    [Fact]
    public void IdsHoldTileAndKind()
    {
        // The id equals 6 * 2^24 + 3 * 2^12 + 5, so the tile's x and y can be read back from it.
        Assert.Equal(100_675_589, WorldHUDMgr.PositionToId(3, 5, WorldHUDType.TERRITORY));
        // Takes a position and gives an id, despite its name; 3.7 becomes 3, so the fraction is
        // dropped and not rounded.
        Assert.Equal(100_675_589, WorldHUDMgr.IdToPosition(new(3.7f, 5.2f), WorldHUDType.TERRITORY));
        Assert.Equal(new Vector2(3, 5), WorldHUDMgr.IdToWorldPosition(100_675_589));
    }

    [Fact]
    public void AHolderWhoseEntryCameLateGetsItsLabelAndKeepsItsKind()
    {
        Open();
        WorldHUDMgr label = NewHolder();
        label.InitializeHUD(WorldHUDType.BUILDING, Index);
        // With no entry for the tile yet, initializing leaves the holder empty; the label comes
        // only once Show brings the entry.
        Assert.Null(label.hud);

        WorldHUD hud = Show(Home(), label).hud!;
        Assert.Equal(new Vector3(1, -1, 1).Normalized, hud.Owner.Forward, static (a, b) => (a - b).Length < 0.001f);

        World.worldMapNet.pathData.SetData(new() { pathId = 3 });
        label.RefreshHUD(WorldHUDType.EXPEDITION, 3);
        World.worldMapNet.mapData.SetData(X, Y, Entry(7));
        // The stored entry is already of another kind, yet neither the refresh nor a second
        // initialization replaces the label. Only showing the new entry, below, does that.
        label.InitializeHUD(WorldHUDType.BUILDING, Index);
        Assert.Same(hud, label.hud);

        Show(Entry(7), label);
        // After a frame the holder has a single child, so the former label is gone and not merely
        // hidden.
        Frames();
        Assert.Equal(WorldHUDType.OCCUPY, Assert.Single(label.Owner.Children).Get<WorldHUD>()!.type);
    }

    [Fact]
    public void ScriptsHearOfTheKindsThatTheyAskFor()
    {
        Open();
        // Each noted hook writes its name and its arguments, without the label itself, into Heard.
        // The scripted InitializeHUD fills the widgets on its own, so its result shows in the
        // label's text instead.
        Run("""
            Heard = {}
            local function note(hook)
              WorldMapHUD[hook] = function(label, ...) Heard[#Heard + 1] = hook .. " " .. table.concat({ ... }, " ") end
            end
            note "SetHUDInfo"; note "RefreshHUD"; note "SetHUD4_Fortress_Government_TurretInLua"
            function WorldMapHUD.GetSwitch_MapHUDInfo4Luas() return "0,1" end
            function WorldMapHUD.EnableHotFixedDebug() return true end
            function WorldMapHUD.InitializeHUD(label, kind)
              label:Initialize(1)
              label:SetWidgetText(0, label:GetResourceLevel() + kind)
              label:SetWidgetType(1, 2)
              label:ShowWidget(2)
              label:SetTimerUpdateFunction(function(now, stamp) label:SetWidgetText(2, "in " .. stamp - now) end)
              label:SetTimerTimeStamp(WorldMap.OpenedAt + 9)
            end
            """);
        Show(Home());
        Show(Entry(7));
        SEntryData turret = Entry(15, static e => e.centerBuild = new() { turret = new() { subType = 1, strategy = 1 } });
        WorldHUDMgr quiet = Show(turret);
        // The turret is shown a second time with this flag off, and the list below still holds a
        // single turret line.
        quiet.support_lua_Turret = false;
        Show(turret, quiet);
        SEntryData field = Entry(3, static e => e.res = new() { level = 4 });
        WorldHUDMgr scripted = Show(field, Show(field));

        // The 7 is resource level 4 plus kind 3. The time stamp lies 9 seconds after the map was
        // opened, and the clock still stands there, hence "in 9".
        Assert.Equal("RESOURCE: 7 | gatherer-other | in 9", Read(scripted));
        Assert.Equal(
            "SetHUDInfo 1 106 202; SetHUD4_Fortress_Government_TurretInLua 106 202; RefreshHUD 3 106 202",
            ScriptHost.Scripts.Run("return table.concat(Heard, '; ')")[0]);
    }

    [Theory]
    [InlineData(30512u, "e08a1e+hexagon+crown")]
    [InlineData(0u, "2f9e58+shield+fir")]
    [InlineData(20003u, "2f9e58+banner+tower")]
    public void BadgeNumbersAreBroughtIntoTheirTables(uint number, string arms)
    {
        Open();
        WorldHUDMgr label = Show(Home(static home => home.militaryRankId = 1));
        label.DrawAllianceBadge(2, number);

        Assert.Contains($"| {arms} |", Read(label));
        // The middle part of the arms also names the mask: "e08a1e+hexagon+crown" needs
        // "hexagon_mask".
        Assert.Equal(arms.Split('+')[1] + "_mask", label.hud![2].Owner.Child(0).Child(0).Get<Sprite>()!.Mask!.Name);
    }

    [Fact]
    public void ACountdownHidesAtItsEndAndFinishesOnlyInThatSecond()
    {
        Open();
        SEntryData Camp(uint seconds) => Entry(8, e => e.occupy = new() { owner = Me, starttime = Now, totaltime = seconds });
        WorldHUDMgr running = Show(Camp(2)), met = Show(Camp(2)), missed = Show(Camp(3));
        var finished = new List<WorldHUDMgr>();
        foreach (WorldHUDMgr label in (WorldHUDMgr[])[met, missed])
        {
            // Without its stamp a label no longer rewrites its text: after one second "met" still
            // reads 2 while "running" reads 1. Its timer goes on and can finish.
            label.ClearTimerStamp();
            label.hud!.timer!.onFinish = () => finished.Add(label);
        }

        Wait(1);
        Assert.Equal(["OCCUPY: 00:00:01", "OCCUPY: 00:00:02"], [Read(running), Read(met)]);
        Wait(1);
        Frames();
        // Time goes from second 2 to second 4, past the end of "missed" at 3, so its onFinish is
        // not called.
        Wait(2);
        Assert.Equal("OCCUPY: -", Read(running));
        Assert.False(running.hud!.timer!.isEnabled);
        Assert.Equal([met], finished);
    }

    [Fact]
    public void TerritoryLabelsShareTheirSetAndAreRecycled()
    {
        Open();
        WorldHUDMgr layer = World.TerritoryHUD!;
        Assert.False(layer.Owner.Active);
        string Ask(int x, int y, string? banner = null)
        {
            // The outer key is the block of 8 by 8 tiles, 44 to a row of 352; the inner key is the
            // tile. Tile (19, 5) is 1779 in block 2.
            if (banner is not null)
                World.worldMapNet.borderData.MapGuildBlock[x / 8 + y / 8 * 44] = new() { [x + y * 352] = new() { guildbanner = banner } };
            layer.InitializeHUD(WorldHUDType.TERRITORY, x + y * 352);
            // A label out of use is recognized by its zero scale, so inactive children are
            // searched too and then filtered.
            WorldHUD[] shown = [.. layer.Owner.GetAll<WorldHUD>(true).Where(static hud => hud.Owner.LocalScale.X > 0)];
            Assert.All(shown, hud => Assert.Equal(CenterOf(x, y), hud.Owner.Position));
            return string.Concat(shown.Select(static hud => hud[0].text));
        }

        Assert.Equal(["A", "B", "C"], [Ask(3, 5, "A"), Ask(19, 5, "B"), Ask(3, 21, "C")]);
        // A cached label wins over newer data, while tile (3, 5) has lost its place by now and is
        // read afresh.
        Assert.Equal("B", Ask(19, 5, "still cached"));
        Assert.Equal("evicted", Ask(3, 5, "evicted"));
        Assert.Equal("B", Ask(19, 5));
        Assert.Equal("", Ask(35, 5));
        Terrain.WBlockMap.SetBuild(new Vec2Int(51, 5), 100);
        Assert.Equal("", Ask(51, 5, "built on"));
        Assert.Equal(128, layer.Owner.ChildCount);

        // Seven requests have added no child to the 128. With the store of spare labels emptied,
        // the next request has to create one.
        World.TerritoryHUDBuffer!.gc.Clear();
        Assert.Equal("new", Ask(67, 5, "new"));
        Assert.Equal(129, layer.Owner.ChildCount);
    }

    [Fact]
    public void PresetsAndBackgroundsFollowTheirWidgets()
    {
        Open();
        WorldHUD hud = Show(Entry(3, static e => e.res = new())).hud!;
        hud[2].text = "00:10";
        (Widget plate, Widget text) = (hud[2].Owner.Child(0).Get<Widget>()!, hud[2].Owner.Child(1).Get<Widget>()!);
        ((WorldHUDLabel)hud[2]).SetFontSize(40);
        Assert.Equal((text.Width * 1.35f, text.Height * 1.4f), (plate.Width, plate.Height));

        WorldHUD home = Show(Home(static home => home.nationality = 1)).hud!;
        home[2].iconType = 0;
        home[4].type = 0;
        // An index without a preset is not kept: it reads back as a negative number and leaves one
        // warning, in the order of the assignments.
        Assert.Equal((-1, -2), (home[2].iconType, home[4].type));
        Assert.Collection(
            TakeProblems(),
            static warning => Assert.Contains("[WorldHUDBadge] There is no preseted icons", warning),
            static warning => Assert.Contains("[WorldHUDFlag] There are no preseted patterns", warning));
    }

    [Fact]
    public void NamesAreShownAsTypedAndBadgesKeepClearOfThem()
    {
        Open();
        WorldHUD coded = Show(Home(static home => (home.name, home.officialId) = ("[ff0000]Ann", 1))).hud!;
        Label name = coded[1].Owner.GetInChildren<Label>()!;
        // All 11 characters count, so a colour code typed into a name stays visible text.
        Assert.Equal("[ff0000]Ann".Length, name.CharacterCount);
        Assert.InRange(-coded[2].localPosition.X - name.Width / 2, 14, 22);

        Assert.Equal("[GVL]" + RightToLeft.Shape("سارا"), Show(Home(static home => home.name = "سارا", OwnGuild)).hud![1].text);
    }

    [Fact]
    public void ManyLabelsAreOneDrawAndAllocateNothingAtRest()
    {
        Open();
        for (int i = 0; i < 60; i++)
        {
            SEntryData entry = i % 2 == 0
                ? Home(home => (home.name, home.officialId, home.nationality) = ($"Player {i}", 1, 1), OwnGuild)
                : Entry(15, static e => e.centerBuild = new() { turret = new() { subType = 1, strategy = 1 } });
            Show(entry).Owner.Position = CenterOf(X - 20 + i % 8 * 5, Y - 20 + i / 8 * 5);
        }
        // Lets the labels settle first, so that one-time work is not counted as allocation at
        // rest.
        Frames(30);

        Assert.Equal(1, World.Owner.FindChild("Canvas")!.Get<Panel>()!.DrawCount);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Frames(30);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
