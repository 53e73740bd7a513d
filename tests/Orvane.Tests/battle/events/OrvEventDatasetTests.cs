/*
 * Reads event files from short pieces of JSON and checks what becomes of good, damaged and unknown
 * entries. Deserialize returns the set of events, or null when the text holds no list, and reports
 * damage to the log, which LogCapture collects. An entry that can't be used is dropped, emptied or
 * replaced by an idle one, depending on what is wrong with it. The last test goes on from there to
 * the names that GeneratePreload gathers from the events.
 */
using Engine;

namespace Orvane.Tests.Battle.Events;

public class OrvEventDatasetTests
{
    /// <summary>What an event file gives for one entry: the event's class and the field in question.</summary>
    [Theory]
    [InlineData("""{"TypeID":-2}""", null)]
    [InlineData("""{"Name":"kindless"}""", null)]
    [InlineData("7", null)]
    [InlineData("""{"TypeID":-1,"Name":"plain"}""", "OrvENode plain True")]
    [InlineData("""{"TypeID":5,"Name":null,"Enabled":null,"Count":null,"Other":1,"count":3}""", "OrvCreatExplodeEvent  True -1")]
    [InlineData("""{"TypeID":5,"Enabled":false,"Count":4}""", "OrvCreatExplodeEvent  False 4")]
    [InlineData("""{"TypeID":8,"Time":2}""", "OrvScreenLockEvent  True 2")]
    [InlineData("""{"TypeID":8,"Time":2,"\ud800":1,"\udc00 and more":1}""", "OrvScreenLockEvent  True 2")]
    [InlineData("""{"TypeID":4,"Pos":{"x":1.5}}""", "OrvEDCreateUnit  True (1.5, 0, 0)")]
    public void EntriesAreReadByTheirKeys(string entry, string? expected)
    {
        OrvEventDataset events = OrvEventDataset.Deserialize($"[{entry}]")!;

        // Null stands for an entry that gave no event. The cases also show the defaults: a null
        // Name is empty, a null Enabled is true and a null Count is -1. Keys must match in case,
        // so "count" isn't taken for "Count".
        Assert.Equal(expected, events.mSet.SingleOrDefault() is not { } node ? null : node switch
        {
            OrvCreatExplodeEvent explosion => $"{Common(node)} {explosion.Count}",
            OrvScreenLockEvent screen => $"{Common(node)} {screen.Time}",
            OrvEDCreateUnit unit => $"{Common(node)} {unit.Place}",
            _ => Common(node),
        });

        static string Common(OrvENode node) => $"{node.GetType().Name} {node.Name} {node.Enabled}";
    }

    [Theory]
    [InlineData("""{"TypeID":5,"Count":1.0}""", "Count")]
    [InlineData("""{"TypeID":5,"Enabled":1}""", "Enabled")]
    [InlineData("""{"TypeID":5,"CreateHint":3}""", "CreateHint")]
    [InlineData("""{"TypeID":5,"Pos":[1,2]}""", "Pos")]
    [InlineData("""{"TypeID":4,"Pos":{"x":-1e20}}""", "too large")]
    [InlineData("""{"TypeID":3,"Conditions":[{"ActionID":3,"TagetPoint_z":-1e20}]}""", "too large")]
    [InlineData("""{"TypeID":8,"Time":1e999}""", "Time")]
    [InlineData("""{"TypeID":0,"Productions":[1,"2"]}""", "Productions")]
    [InlineData("""{"TypeID":3,"Conditions":[{"ActionID":2,"TargetTime":"soon"}]}""", "TargetTime")]
    [InlineData("""{"TypeID":"5"}""", "whole number")]
    [InlineData("""{"TypeID":9}""", "kind 9")]
    [InlineData("""{"TypeID":5,"CreateHint":"\ud800"}""", "CreateHint")]
    [InlineData("""{"TypeID":5,"\ud800":1,"Count":"x"}""", "Count")]
    [InlineData("""{"TypeID":4294967301}""", "kind 4294967301")]
    public void ADamagedEntryKeepsItsPlaceAndDoesNothing(string entry, string problem)
    {
        using LogCapture log = Log.Capture();

        // The second entry is sound and shows that damage stays within its own entry. The kind
        // 4294967301 is 2^32 + 5: cut down to 32 bits it would pass for kind 5, so it has to be
        // reported in full.
        OrvEventDataset events = OrvEventDataset.Deserialize($$"""[{{entry}},{"TypeID":8}]""")!;

        Assert.Contains(problem, Assert.Single(log.Problems));
        // The damaged entry becomes one of kind -1 instead of going missing, so the events after
        // it keep their index.
        Assert.Equal([-1, 8], events.mSet.Select(node => node.TypeID));
    }

    [Fact]
    public void EntriesOfUnknownKindsAreLeftEmpty()
    {
        OrvEventDataset events = OrvEventDataset.Deserialize(
            """
            [{"TypeID":3,"Conditions":[{"ActionID":5},{},{"ActionID":-1},null,{"ActionID":2}],"Succeed":[{"ActionID":4}]},
             {"TypeID":1,"winEvents":[{"GoeType":2},{"GoeType":1}],"loseEvents":null}]
            """)!;

        var action = (OrvEConAcData)events.mSet[0];
        // Unknown kinds leave null in their place, so code that goes through these lists has to
        // expect it.
        Assert.Equal([null, null, null, null, typeof(OrvEACond_Time)], action.Conditions!.Select(entry => entry?.GetType()));
        Assert.Equal([null], action.Succeed!);
        var end = (OrvGameOverEvent)events.mSet[1];
        Assert.Equal([null, typeof(OrvGOETime)], end.winEvents.Select(check => check?.GetType()));
        // A null list of checks is read as an empty one.
        Assert.Empty(end.loseEvents);
    }

    [Theory]
    [InlineData("{}", 0)]
    [InlineData("[{]", 1)]
    [InlineData("", 1)]
    public void WhatIsNoListGivesNoEvents(string json, int problems)
    {
        using LogCapture log = Log.Capture();

        Assert.Null(OrvEventDataset.Deserialize(json));
        // Valid JSON that isn't a list is passed over silently; only text that can't be parsed is
        // a problem.
        Assert.Equal(problems, log.Problems.Count());
    }

    [Fact]
    public void WhatWavesNeedIsKnownBefore()
    {
        // Both events are switched off and still count, as they may be enabled later. Production
        // 99 adds no names, and 1 is named twice.
        var battle = new EventBattle(
            new OrvEDNatureProduction { Productions = [99, 1], Enabled = false },
            new OrvEDNatureProduction { Productions = [2, 1], Enabled = false });
        OrvEventDataset events = battle.Root.EventDataset!;

        events.GeneratePreload(battle.Root);
        // A second call must not add the names again, and one without a root must leave them as
        // they are.
        events.GeneratePreload(battle.Root);
        events.GeneratePreload(null);

        Assert.Equal(["u_enemy_rifleman", "u_enemy_rocket"], events.mPreloadNames);
        Assert.Equal(["bullet", "rpg", "boom_rpg"], events.mPreloadSkillNames);
    }
}
