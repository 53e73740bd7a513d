/*
 * Tests how an OrvAIer holds, finds, updates and ends its behaviours, and how it creates them from
 * table rows. Probes write their updates and endings to a shared log, and Taken reads and empties
 * it, so each assertion sees what happened since the one before. Behaviours run after ActiveAI and
 * when UpdateAI is called.
 */
using Engine;

namespace Orvane.Tests.Kernel;

public class OrvAIerTests
{
    private readonly OrvAIer container = new();
    private readonly List<string> log = [];

    [Fact]
    public void BehavioursAreNumberedAndFoundByTheirRow()
    {
        // UID counts the additions from 0, while ID comes from the row. Of two behaviours with row
        // 9, the lookup finds the earlier.
        Probe[] added = [Add(7), Add(9), Add(9)];

        Assert.Equal([0, 1, 2], added.Select(ai => ai.UID));
        Assert.Same(added[1], container.GetAI(9));
        Assert.Null(container.GetAI(1));
        Assert.Equal(0, new OrvAI(container, null).ID);
    }

    [Fact]
    public void NothingRunsUntilTheContainerIsSwitchedOn()
    {
        Add(1);
        container.UpdateAI(1);
        Assert.Empty(Taken());

        container.ActiveAI();
        container.UpdateAI(1);

        Assert.Equal(["1 updated"], Taken());
        Assert.True(container.IsValid);
    }

    [Fact]
    public void ChangesWhileSwitchedOnWaitForTheEndOfThePass()
    {
        Probe first = Add(1);
        Add(2);
        container.ActiveAI();
        // The container is on, so number 3 is held back: the first pass updates 2 alone, and 3
        // joins for the second. Removing number 1 calls its two end hooks at once, and it is not
        // updated again.
        Add(3);
        container.RemoveAI(first);
        Assert.Equal(["1 destroyed", "1 released"], Taken());

        container.UpdateAI(1);
        Assert.Equal(["2 updated"], Taken());
        container.UpdateAI(1);

        Assert.Equal(["2 updated", "3 updated"], Taken());
        Assert.Null(container.GetAI(1));
    }

    [Fact]
    public void RemovingTheSecondOfTwoEqualRowsKeepsTheOthersFindable()
    {
        // Rows 5, 6, 5: taking out the last must not disturb how 6 is found. The container is
        // still off, and removal then calls neither end hook.
        Add(5);
        Probe between = Add(6);
        Probe second = Add(5);

        container.RemoveAI(second);

        Assert.Same(between, container.GetAI(6));
        Assert.Empty(Taken());
    }

    [Fact]
    public void ABehaviourMayDestroyItsOwnContainer()
    {
        // The container is destroyed from inside its own pass. The pass has to stop there, so 2 is
        // ended without an update, and a later UpdateAI does nothing.
        Add(1).OnUpdate = container.Destroy;
        Add(2);
        container.ActiveAI();

        container.UpdateAI(1);
        container.UpdateAI(1);

        Assert.Equal(["1 updated", "1 destroyed", "1 released", "2 destroyed", "2 released"], Taken());
    }

    [Fact]
    public void ADisabledBehaviourRestsAndADestroyedOneEndsOnce()
    {
        Probe ai = Add(1);
        container.ActiveAI();
        ai.Disable();
        container.UpdateAI(1);
        // The sole behaviour is disabled, which makes the container invalid although it was
        // switched on.
        Assert.False(container.IsValid);

        ai.Destroy();
        ai.Destroy();

        Assert.Equal(["1 destroyed", "1 released"], Taken());
    }

    [Fact]
    public void ARowChoosesItsBehaviourByTypeNumber()
    {
        using LogCapture lines = Log.Capture();
        var table = new Rows { [3] = new OrvAIBase { id = 30, TypeID = 1 }, [4] = new OrvAIBase { TypeID = 99 } };
        // Before InitAI there is nothing to turn a type number into a factory, so even a good row
        // gives null.
        Assert.Null(container.CreateAI(3, table));

        container.InitAI(new OrvEntity(), table);

        // 3 is the key in the table, while the behaviour's ID is the row's own id, 30.
        Assert.Equal(30, container.CreateAI(3, table)!.ID);
        // An unknown type number is logged as a problem; the missing row 5 below gives null
        // silently.
        Assert.Null(container.CreateAI(4, table));
        Assert.Null(container.CreateAI(5, table));
        Assert.Equal([" Err AI Type ID99"], lines.Problems);
        // CreateAI just hands the behaviour out; adding it is left to the caller.
        Assert.Empty(container.AIList);
    }

    private Probe Add(int id)
    {
        var ai = new Probe(container, id, log);
        container.AddAI(ai);
        return ai;
    }

    private string[] Taken()
    {
        string[] taken = [.. log];
        log.Clear();
        return taken;
    }

    private sealed class Probe(OrvAIer aier, int id, List<string> log) : OrvAI(aier, new OrvAIBase { id = id })
    {
        public Action? OnUpdate;

        public override void Update(float _dt)
        {
            log.Add($"{ID} updated");
            OnUpdate?.Invoke();
        }

        public override void OnDestroy() => log.Add($"{ID} destroyed");
        public override void OnRelease() => log.Add($"{ID} released");
    }

    /// <summary>
    /// Serves as both the source of rows and the source of factories, so one object goes to InitAI
    /// and CreateAI. Type number 1 alone has a factory.
    /// </summary>
    private sealed class Rows : Dictionary<int, OrvAIBase>, IOrvAITableData, IOrvAITypeSearcher
    {
        public OrvAIBase? GetAIData(int ai_id) => this.GetValueOrDefault(ai_id);
        public OrvAIFactory? GetTypeFromEnum(int index) => index == 1 ? (aier, data) => new OrvAI(aier, data) : null;
    }
}
