/*
 * Checks how a singleton component is found, created and kept when the scene changes, with Keeper
 * as the sample. Reading Instance yields a component already in the scene, or else makes one and
 * logs a problem, which is why the tests without a placed Keeper take one message.
 */
namespace Client.Tests;

public class QorSingletonBehaviourTests : ClientTest
{
    [Fact]
    public void FindsTheOneInTheScene()
    {
        Keeper placed = new SceneObject("somewhere").Add<Keeper>();
        Assert.Same(placed, Keeper.Instance);
        Assert.Same(placed, Keeper.Instance);
        // Instance was read twice, yet Initialize ran once.
        Assert.Equal((true, 1), (placed.Initialized, placed.Starts));
    }

    [Fact]
    public void MakesOneIfThereIsNone()
    {
        Keeper made = Keeper.Instance;
        Assert.Equal("Singleton of Client.Tests.QorSingletonBehaviourTests+Keeper", made.Owner.Name);
        Assert.Same(made, Keeper.Instance);
        Assert.Contains("a temporary one is created", Assert.Single(TakeProblems()));

        made.Owner.Destroy();
        // The destruction is given a frame to take effect before isValid is read.
        Frames();
        Assert.False(Keeper.isValid);
        Assert.NotSame(made, Keeper.Instance);
        Assert.True(Keeper.isValid);
        // TakeProblems was emptied above, so this message belongs to the second creation alone.
        Assert.Single(TakeProblems());
    }

    [Fact]
    public void AGlobalOneOutlivesItsScene()
    {
        Content(("scenes/next.json", """{ "children": [] }"""));
        Keeper keeper = Keeper.Instance;
        Game.Scenes.Load("next");
        Frames(2);
        Assert.Same(keeper, Keeper.Instance);
        Assert.Single(TakeProblems());
    }

    private sealed class Keeper : QorSingletonBehaviour<Keeper>
    {
        public int Starts { get; private set; }

        public override bool IsGlobal() => true;
        public override bool IsAutoInit() => true;

        public override void Initialize(object? param)
        {
            Starts++;
            base.Initialize(param);
        }
    }
}
