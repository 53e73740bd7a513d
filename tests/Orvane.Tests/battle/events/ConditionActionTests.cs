/*
 * Runs condition actions in small battles and reads from the messages whether and when they
 * happened. Action builds an event whose one action just gives the hint "met", and Waiting is the
 * usual form, which wants its conditions to be met. EventBattle writes the events to a file, reads
 * them back and starts the battle; Hints or Told then runs ticks and returns what was said, each
 * with its tick. Conditions are looked at about once a second, so a first success shows up as tick
 * 20. The count starts again at 1 with each call.
 */
using ContentTool.Levels;
using Engine;
using Orvane.Tests.Battle.Units;

namespace Orvane.Tests.Battle.Events;

public class ConditionActionTests
{
    /// <summary>Every fourth tick is the first after a second. What is left of it is dropped.</summary>
    [Fact]
    public void ConditionsAreLookedAtAfterAtLeastASecond() =>
        Assert.Equal("8:met", Waiting(new OrvEACond_Time { TargetTime = 1.3 }).Hints(20, seconds: 0.3f));

    /// <summary>Each digit is a condition's operator, followed by + when it is met and - when it isn't.</summary>
    [Theory]
    [InlineData("0+", true)]
    [InlineData("0-", false)]
    [InlineData("1+", true)]
    [InlineData("2+", false)]
    [InlineData("2-", true)]
    [InlineData("0-0+", true)]
    [InlineData("0+1-", false)]
    [InlineData("0-2-", true)]
    [InlineData("0-2+", false)]
    [InlineData("0+3+", true)]
    [InlineData("0+3-", false)]
    [InlineData("0+7-", true)]
    [InlineData("0-7+", false)]
    [InlineData("0+1-0+", true)]
    public void ConditionsAreJoinedInOrder(string conditions, bool met)
    {
        // A target time of 0 is met at the first look and 1e9 never is. The cases show the
        // operators at work: 0-0+ is met as with an or, 0+1- isn't as with an and, 2 turns its
        // condition around, and an unknown 7 leaves the result as it was.
        OrvEAConditionBase[] made = [.. conditions.Chunk(2).Select(pair =>
            new OrvEACond_Time { Dependencies = pair[0] - '0', TargetTime = pair[1] == '+' ? 0 : 1e9 })];

        Assert.Equal(met ? "20:met" : "", Waiting(made).Hints(50));
        // With TargetResult false the same conditions must give the opposite outcome.
        Assert.Equal(met ? "" : "20:met", new EventBattle(Action(met: false, made)).Hints(50));
    }

    /// <summary>The first one was not met at first: the other one must not be met either, even when the first is.</summary>
    [Theory]
    [InlineData(1e9, "40:met")]
    [InlineData(0, "")]
    public void TheThirdOperatorLooksBackAtTheStart(double other, string expected) => Assert.Equal(
        expected,
        Waiting(new OrvEACond_Time { TargetTime = 1.5 }, new OrvEACond_Time { TargetTime = other, Dependencies = 3 }).Hints(100));

    /// <summary>
    /// No conditions, whether empty or null, let the action happen, but a list with nothing but an
    /// unknown kind doesn't. Next to a usable condition the unknown one has no say. The unknown
    /// action 9 in Succeed doesn't keep the action after it from happening either.
    /// </summary>
    [Theory]
    [InlineData("[]", "20:met")]
    [InlineData("null", "20:met")]
    [InlineData("""[{"ActionID":5}]""", "")]
    [InlineData("""[{"ActionID":5},{"ActionID":2}]""", "20:met")]
    public void DamagedConditionsArePassedOver(string conditions, string expected) => Assert.Equal(
        expected,
        new EventBattle(
            $$"""[{"TypeID":3,"Conditions":{{conditions}},"Succeed":[{"ActionID":9},{"ActionID":3,"StartHint":"met"}]}]""")
            .Hints(60));

    [Fact]
    public void AUnitIsWatchedFromItsComingToItsEnd()
    {
        // The action waits for the result to be false. The time condition is turned around and so
        // holds the result true at the first look, after one second; from the second look on, only
        // the watched unit counts.
        var battle = new EventBattle(Action(
            met: false, new OrvEACond_Time { TargetTime = 1.5, Dependencies = 2 },
            new OrvEACond_MonitorUnitIsLiving { TargetUnitTag = "boss" }));
        // Its tag contains "boss" as well, but it belongs to another battle and must not be taken
        // for the one to watch.
        new BattleField().Add(SampleTables.Rifleman, 2, 5, 5, tag: "the boss of another battle");
        OrvUnit boss = battle.Add(Unarmed.Soldier, 2, 10, 10, tag: "big boss");
        OrvUnit second = battle.Add(Unarmed.Soldier, 2, 10, 10, tag: "boss");

        // "big boss" came first and matches because it contains the tag. It is the one watched, so
        // the end of the second unit changes nothing.
        second.Destroy();
        Assert.Equal("", battle.Hints(60));
        boss.Destroy();
        Assert.Equal("20:met", battle.Hints(60));
    }

    /// <summary>The square reaches from 18 to 22.</summary>
    [Theory]
    [InlineData(20, 21.9f, "goal", true)]
    [InlineData(20, 23, "goal", false)]
    [InlineData(20, 20, "goal 2", false)]
    public void AUnitArrivesInASquare(float x, float z, string tag, bool arrived)
    {
        // The height of 99 is far from any unit, yet the unit arrives: only x and z count. Unlike
        // in the watching of units, the tag has to be the same, so "goal 2" doesn't do.
        EventBattle battle = Waiting(new OrvEACond_UnitIsArrived
        {
            TargetUnitTag = "goal",
            TagetPoint_x = 20,
            TagetPoint_y = 99,
            TagetPoint_z = 20,
            Radius = 2,
        });
        OrvUnit unit = battle.Add(Unarmed.Post, 2, x, z, tag: tag);
        List<OrvUnit> told = [];
        battle.Units.onUnitArrived += told.Add;

        Assert.Equal(arrived ? "20:met" : "", battle.Hints(30));
        Assert.Equal(arrived ? [unit] : [], told);
    }

    [Theory]
    [InlineData(1001, false, "19:met")]
    [InlineData(1301, false, "19:met")]
    [InlineData(1302, false, "")]
    [InlineData(1001, true, "")]
    public void AnArmyIsBroughtOrNot(double army, bool isDuel, string expected)
    {
        string file = EventWriter.Write(Action(met: true, new OrvEACond_HaveSpecialArmy { mSpecialArmy = army }));
        var battle = new EventBattle(file, new() { selectedArmyList = [1001], isPvpBattle = isDuel });
        // This uses up one tick, which is why the hint comes at 19 and not at 20.
        battle.Run();
        // Added after the start, so army 1301 is found only if the list is read at the time of the
        // look. In a duel even an army that was chosen doesn't count.
        battle.Root.Battle.startInfo!.selectedArmyList.Add(1301);

        Assert.Equal(expected, battle.Hints(30));
    }

    [Fact]
    public void ConditionsThatNameNobodyAreNotMet()
    {
        // All four have the default operator 0, so a single one that was met would give the hint.
        // The soldier stands within the radius of 100, which leaves the missing tag as the reason
        // why it hasn't arrived.
        EventBattle battle = Waiting(
            new OrvEACond_MonitorUnitIsLiving(), new OrvEACond_UnitIsArrived { Radius = 100 }, new OrvEACond_CheckEventDone(),
            new OrvEACond_CheckEventDone { TargetTagEventName = "none@E" });
        battle.Add(Unarmed.Soldier, 2, 10, 10);

        Assert.Equal("", battle.Hints(30));
    }

    /// <summary>Buildings can't.</summary>
    [Theory]
    [InlineData("worker", "20:begun 40:done")]
    [InlineData("building", "")]
    public void ASoldierCollects(string tag, string expected)
    {
        var battle = new EventBattle(new OrvEConAcData
        {
            Succeed = [new OrvEA_UnitEvent_Collection
            {
                unitTag = tag, durationTime = 1, StartHint = "begun", EndHint = "done",
            }],
        });
        battle.AddBuilding(SampleTables.Wall, 0, 50, 50, 1, 1).Tag = "building";
        battle.Add(Unarmed.Soldier, 1, 10, 10, tag: "worker");

        // The end comes 20 ticks after the beginning, for a duration of 1 second. For a building
        // neither hint is given.
        Assert.Equal(expected, battle.Hints(60));
    }

    [Theory]
    [InlineData("gate", false)]
    [InlineData("nobody", true)]
    public void ARegionOpensAndTheViewIsToldAnyway(string tag, bool isBlocked)
    {
        var level = new OrvLevelData();
        // The number 5 ties the parts together: the wall in the level, the space it blocks and the
        // event that builds it.
        level.mLevelElementsData.Add(5, new() { tableId = SampleTables.Wall, position = new(50, 0, 50) });
        level.AddSpace(5, new() { RootRect = new(50f, 50, 2, 2), Height = 3 });
        string file = EventWriter.Write(
            new OrvCreatBuildEvent { BuildUniqueId = 5, BuildTag = "the gate" },
            new OrvEConAcData
            {
                Succeed = [new OrvEA_UpdateBattleSceneRegion
                {
                    mTargetTag = tag, UpdateLayerTag = "yard", UpdateFlag = true, StartHint = "open",
                }],
            });
        var battle = new EventBattle(file, level: level);

        string regions = battle.Told<OrvNoticeMsg>(30, message => message switch
        {
            OrvRagionUpdateMsg region => $"{region.mCommand.RagionUpdateName} {region.mCommand.RagionUpdateFlag}",
            OrvLevelHintMsg hint => hint.mCommand.battleHint,
            _ => null,
        });

        Assert.Equal("20:yard True 20:open", regions);
        // The line from 45 to 55 runs through the wall's space at 50. It is free only when a
        // building's tag contains the one asked for, while the message goes out in both cases.
        Assert.Equal(isBlocked, battle.Root.SpaceList.IsBlockInBarrierArea(new(45f, 0, 50), new(55f, 0, 50)));
    }

    [Theory]
    [InlineData("", "20:7 (0, 0, 0)")]
    [InlineData("nobody", "20:7 (0, 0, 0)")]
    [InlineData("guard", "20:7 (10, 0, 12)")]
    public void AGuidePointsAtItsUnit(string tag, string expected)
    {
        var battle = new EventBattle(new OrvEConAcData
        {
            Succeed = [new OrvEA_ActiveGuide { GuideId = 7, unityTargetTag = tag }],
        });
        battle.Add(Unarmed.Soldier, 1, 10, 12, tag: "first guard");
        battle.Add(Unarmed.Soldier, 1, 20, 12, tag: "guard");

        // Without a matching unit the guide is still shown, at the origin. For "guard" the first
        // unit whose tag contains it wins, so the position is that of "first guard".
        Assert.Equal(expected, battle.Told<OrvLevelGuideMsg>(30, guide =>
            $"{guide.mCommand.guideGroupId} {new Vector3(guide.mCommand.tartPosX, guide.mCommand.tartPosY, guide.mCommand.tartPosZ)}"));
    }

    private static EventBattle Waiting(params OrvEAConditionBase[] conditions) => new(Action(met: true, conditions));

    private static OrvEConAcData Action(bool met, params OrvEAConditionBase[] conditions) => new()
    {
        TargetResult = met,
        Conditions = [.. conditions],
        Succeed = [new OrvEA_ActiveGuide { StartHint = "met" }],
    };
}
