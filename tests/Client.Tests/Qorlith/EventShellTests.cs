/*
 * Tests the shells that hold a battle's event nodes in the scene. EEventFactory makes a scene
 * object with a shell and node for each kind; FillData carries a node's values to its object, and
 * RefreshData carries edits back before toNodes hands the nodes over.
 */
namespace Client.Tests;

public sealed class EventShellTests : ClientTest
{
    [Fact]
    public void EachKindOfEventGetsTheNodeThatBattlesReadForIt()
    {
        for (int kind = 0; kind < OrvDefineEventAITypes.DType.Length; kind++)
        {
            EBaseShell shell = EEventFactory.CreateEvent(kind)!.Get<EBaseShell>()!;
            Assert.IsType(OrvDefineEventAITypes.DType[kind]().GetType(), ((IDataGet)shell.Data!).GetData());
            Assert.IsType(kind == 1 ? typeof(EGameOverShell) : kind == 2 ? typeof(ECreateBuildShell) : typeof(ENormalShell), shell);
        }
        // The tuple is evaluated from left to right, so the roots are counted after both refused
        // kinds, which must leave no object behind.
        Assert.Equal((null, null, 9), (EEventFactory.CreateEvent(9), EEventFactory.CreateEvent(-1), Game.SceneGraph.Roots.Count));
        Assert.Throws<InvalidCastException>(static () => new EScreenLockDataShell().SetData(new OrvAddBuffEvent()));
    }

    [Fact]
    public void AnEventGoesToItsObjectAndComesBackWithWhatWasEdited()
    {
        EEventMgrShell events = new SceneObject("events") { Position = new(5, 0, 0), Euler = new(0, 90, 0) }.Add<EEventMgrShell>();
        ENormalShell shell = new SceneObject("new") { Parent = events.Owner }.Add<ENormalShell>();
        events.events.Add(shell);
        // The shell has no node yet, and toNodes throws instead of leaving it out.
        Assert.Throws<InvalidCastException>(events.toNodes);
        var node = new OrvAddBuffEvent { id = 4, TypeID = 6, Name = "buff", Enabled = false, Pos = new(1, 0, 2), Dir = new(-1, 0, 0) };
        shell.Data = new EAddBuffDataShell { Data = node };

        shell.FillData();
        Assert.Equal((4, 6, "buff", false), (shell.index, shell.Type, shell.Owner.Name, shell.Owner.Active));
        (shell.Owner.Position, shell.Owner.Active) = (shell.Owner.Position + Vector3.Forward, true);
        shell.RefreshData();

        Assert.Same(node, Assert.Single(events.toNodes()));
        Assert.True(node.Enabled);
        // Places are in world coordinates: despite the parent's offset and turn, (1, 0, 2) plus
        // one step forward gives (1, 0, 3). Distances cannot be negative, so a sum near 0 needs
        // both to be near 0.
        Assert.Equal(0, Vector3.Distance(new(1, 0, 3), node.Place) + Vector3.Distance(new(-1, 0, 0), node.Facing), 1e-4f);
    }
}
