/*
 * Checks how the events of a level are switched on, found by name, counted and ended. Most tests
 * hand events to an EventBattle, run it for some ticks and compare the hints, counters or log
 * lines that come out; the first builds an OrvRoot itself to set the events that the battle's
 * start switches on. Events are gone through in the order of their list, and several expectations
 * rest on that order.
 */
using Engine;
using Orvane.Tests.Battle.Units;

namespace Orvane.Tests.Battle.Events;

public class OrvEventMgrTests
{
    /// <summary>
    /// An entry without Enabled is on, so event 0 runs in both cases. In the second, 1 and -2
    /// switch on events 1 and 2, so the sign doesn't matter, while 7 switches on nothing.
    /// -2147483648 has no positive counterpart in an int and must not stop Initialize.
    /// </summary>
    [Theory]
    [InlineData("", "0")]
    [InlineData("1 -2 7 -2147483648", "0 1 2")]
    public void EventsAreSwitchedOnByTheirFileOrByTheBattlesStart(string started, string expected)
    {
        var root = new OrvRoot(null, SampleTables.Load(), 50, 50, 100, 100)
        {
            EventDataset = OrvEventDataset.Deserialize(
                """
                [{"TypeID":8,"id":0},{"TypeID":8,"id":1,"Enabled":false},{"TypeID":8,"id":2,"Enabled":false},
                 {"TypeID":-1,"id":3},{"TypeID":8,"id":7,"Enabled":false}]
                """),
            InitActiveEventUIDs = [.. started.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)],
        };
        root.Initialize();
        OrvEventMgr events = root.GetMgr<OrvEventMgr>()!;

        Assert.Equal(expected, On());
        // Afterwards only event 0 is on, so what the start switched on is taken back and the
        // dataset's own state holds again.
        events.AddBuff(false);
        Assert.Equal("0", On());

        string On() => string.Join(' ', events.AIer.AIList.Where(ai => ai.Enabled).Select(ai => ai.ID));
    }

    [Fact]
    public void AnEventSwitchedOnByAnEarlierOneHappensInTheSameTick()
    {
        // Both switches act in tick 20. "second@E" stands after its switch and is still reached in
        // that tick; "first@E" stands before its own, has been passed already and has to wait for
        // tick 21.
        var battle = new EventBattle(
            Later("first@E"), SwitchOn("second@E"), Later("second@E"), SwitchOn("first@E"));

        Assert.Equal("20:second@E 21:first@E", battle.Hints(40));

        static OrvEDCreateUnit Later(string name) =>
            new() { Name = name, Enabled = false, UnitTableID = Unarmed.Soldier, CreateHint = name };

        static OrvEConAcData SwitchOn(string name) =>
            new() { Succeed = [new OrvEA_ActiveOrInactiveEvent { EventName = name }] };
    }

    [Fact]
    public void OnlyMarkedNamesAreFoundAndTheFirstOfThemHolds()
    {
        using LogCapture log = Log.Capture();
        // The log is captured before the events are built, because the doubled name is reported by
        // then or at the lookups below. Single also demands that the three failed lookups add no
        // problem of their own.
        OrvEventDataset events = new EventBattle(
            new OrvScreenLockEvent { Name = "plain" }, new OrvScreenLockEvent { Name = "twice@E" },
            new OrvAddBuffEvent { Name = "twice@E" }).Root.EventDataset!;

        Assert.Null(events.GetTagEvent("plain"));
        Assert.Null(events.GetTagEvent("twice"));
        Assert.Null(events.GetTagEvent(null));
        Assert.IsType<ELA_ScreenLock>(events.GetTagEvent("twice@E"));
        Assert.Contains("another event has this name", Assert.Single(log.Problems));
    }

    [Fact]
    public void ScriptsAreToldHowManyHaveGone()
    {
        // A guard falls in the other battle too: if battles shared their counts, the guard's
        // number would be 2 and not 1. The unit without a tag leaves no entry.
        EventBattle battle = new(), other = new();
        BattleEventSettings counts = battle.Root.GetMgr<OrvEventMgr>()!.BESettings;
        int told = 0;
        counts.OnEventCheck = _ => told++;
        battle.Add(Unarmed.Soldier, 1, 10, 10, tag: "guard").Destroy();
        battle.Add(Unarmed.Soldier, 1, 10, 10).Destroy();
        other.Add(Unarmed.Soldier, 1, 10, 10, tag: "guard").Destroy();

        battle.Run();
        other.Run();

        Assert.Equal(2, told);
        Assert.Equal([KeyValuePair.Create("guard", 1)], counts.BattleSettingInfo);
    }

    /// <summary>Most events of a long battle wait most of the time.</summary>
    [Fact]
    public void WaitingCostsNoMemory()
    {
        // None of these may come true during the run, since a condition that is met would no
        // longer be waiting. No unit here is tagged "boss", for example.
        OrvEAConditionBase[] conditions =
        [
            new OrvEACond_Time { TargetTime = 1e9 }, new OrvEACond_HaveSpecialArmy { mSpecialArmy = 5 },
            new OrvEACond_CheckEventDone { TargetTagEventName = "waves@E" },
            new OrvEACond_MonitorUnitIsLiving { TargetUnitTag = "boss" },
            new OrvEACond_UnitIsArrived { TargetUnitTag = "boss", TagetPoint_x = 50, TagetPoint_z = 50, Radius = 50 },
        ];
        var battle = new EventBattle(
            new OrvEConAcData { Conditions = [.. conditions] },
            new OrvEDNatureProduction { Name = "waves@E", Productions = [1], TimeSpans = [1000] },
            new OrvGameOverEvent
            {
                winEvents = [new OrvGOEKIll { GoeTag = "boss", GoeCount = 1 }],
                loseEvents = [new OrvGOETime { TimeCount = 1000 }],
            },
            new OrvCreatExplodeEvent { ExplodeId = 502, RefreshTime = 1000 }, new OrvAddBuffEvent { BuffId = 4003 },
            new OrvAddPlayerInfoEvent { SecondBullet = 1 }, new OrvScreenLockEvent { Time = 1000 });
        battle.Add(Unarmed.Post, 2, 20, 20, tag: "guard");
        // Whatever is allocated once, at the first use of an event or list, has to happen before
        // the measurement.
        battle.Run(200);
        // Without the countdown, which tells the player's bullets every second.
        battle.Root.Battle.ChangeStatus(OrvBattleStatus.None);
        battle.Run();

        // Counts this thread's allocations only, so tests running beside this one don't disturb
        // the result.
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 200; i++)
            battle.Root.Update(BattleField.Tick);

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    /// <summary>A view may end the battle when it hears of a unit.</summary>
    [Fact]
    public void ABattleTornDownByAnEventEndsThere()
    {
        var battle = new EventBattle(
            new OrvEDCreateUnit { UnitTableID = Unarmed.Soldier, CreateHint = "hint" },
            new OrvEDCreateUnit { UnitTableID = Unarmed.Soldier });
        int made = 0;
        // Restart runs inside the update that made the first unit, while the second event is still
        // due in the same tick. A count of 2 would mean that the events went on in a battle
        // already torn down.
        OrvUnitMgr.CreateHandle += (_, _) =>
        {
            made++;
            battle.Root.Restart();
        };

        battle.Run();

        Assert.Equal(1, made);
    }
}
