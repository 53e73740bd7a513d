/*
 * Exercises a pool manager that keeps unused scene objects as its own children. The constructor
 * gives a test its own manager and a template object named "tank". A test fills a pool with
 * NewPool, takes objects by pool name with Instantiate and gives them back with Destroy, while
 * Waiting shows what lies unused in between. Warnings that a case provokes are read with
 * TakeProblems.
 */
namespace Client.Tests;

public class QorObjPoolMgrTests : ClientTest
{
    private readonly QorObjPoolMgr pools;
    private readonly SceneObject tank;

    public QorObjPoolMgrTests()
    {
        pools = new SceneObject("pools").Add<QorObjPoolMgr>();
        tank = new SceneObject("tank");
        // A stale Instance from an earlier test would make the later results meaningless, so this
        // is checked first.
        Assert.Same(pools, QorObjPoolMgr.Instance);
    }

    /// <summary>
    /// Reads the children anew on each call. A taken object has no parent, so it drops out of this
    /// list.
    /// </summary>
    private SceneObject[] Waiting => [.. pools.Owner.Children];

    [Fact]
    public void ThingsWaitOutOfSightAndAreUsedAgain()
    {
        pools.NewPool(tank, "", 2);
        SceneObject[] made = Waiting;
        Assert.Equal(2, made.Length);
        Assert.All(made, sceneObject => Assert.Equal((false, new Vector3(1000, 0, 1000)), (sceneObject.Active, sceneObject.Position)));

        // Three are taken from a pool of two: the waiting ones come out first, in order, and the
        // third is made on demand.
        SceneObject[] taken = [.. Enumerable.Range(0, 3).Select(_ => pools.Instantiate("tank")!)];
        Assert.Equal(made, taken[..2]);
        Assert.All(taken, sceneObject => Assert.Equal((true, null, default, "tank"), (sceneObject.Active, sceneObject.Parent, sceneObject.Position, sceneObject.Get<QorPoolTag>()!.PoolName)));

        taken[1].Position = new(1, 2, 3);
        pools.Destroy(taken[1]);
        // The second return must change nothing, or the same object could later be handed to two
        // users.
        pools.Destroy(taken[1]);
        Assert.Equal([taken[1]], Waiting);
        Assert.Same(taken[1], pools.Instantiate("tank"));
        Assert.Equal(default, taken[1].Position);
        // The count stays 3 although nothing is waiting, so it includes objects in use.
        Assert.Equal(3, pools.GetPool("tank")!.CacheCount);
    }

    [Fact]
    public void WhatComesFromNoPoolIsLeftAlone()
    {
        pools.NewPool(tank, "tank", 0);
        var stranger = new SceneObject("stranger");
        SceneObject loose = pools.InstantiateNoCache("tank")!;
        pools.Destroy(stranger);
        pools.Destroy(loose);
        pools.RealDestroy(stranger);
        pools.Destroy(null);
        Assert.True(stranger.Active && loose.Active);
        Assert.Empty(Waiting);
        Assert.Null(pools.Instantiate("plane"));
    }

    [Fact]
    public void ANameKeepsItsTemplate()
    {
        pools.NewPool(tank, "tank", 0);
        // Repeating the same template is ignored silently and adds no objects, as is a null
        // template below; only a different template under a used name is logged.
        pools.NewPool(tank, "tank", 5);
        pools.NewPool(new SceneObject("plane"), "tank", 5);
        pools.NewPool(null, "none", 5);
        Assert.Equal(["QorPoolUnit Warning:[Failed] Cannt Add New Pool,cause this's prefab tank is Exist!"], TakeProblems());
        Assert.Equal((0, tank), (pools.GetPool("tank")!.CacheCount, pools.GetPool("tank")!.UnitSource));
        Assert.False(pools.IsContainPool("none"));
    }

    [Fact]
    public void ClearedPoolsMakeNewThingsAndDeletedOnesNone()
    {
        pools.NewPool(tank, "tank", 1);
        SceneObject used = pools.Instantiate("tank")!, other = pools.Instantiate("tank")!;
        pools.RealDestroy(other);
        Assert.True(other.IsDestroyed);
        pools.ClearPool("tank");
        Assert.True(used.IsDestroyed);
        Assert.False(pools.Instantiate("tank")!.IsDestroyed);
        pools.DeletePool("tank");
        Assert.False(pools.IsContainPool("tank"));
        pools.NewPool(tank, "tank", 1);
        pools.DestroyAllObjCache();
        Assert.Null(pools.Instantiate("tank"));
        // Children are counted only after a frame has run, so they need not vanish at once.
        Frames();
        Assert.Empty(Waiting);
    }

    [Fact]
    public void AThingThatSomebodyDestroyedIsTold()
    {
        pools.NewPool(tank, "tank", 1);
        Waiting[0].DestroyNow();
        Assert.Null(pools.Instantiate("tank"));
        Assert.Equal(["QorPoolUnit tank  spawn failed !!!!"], TakeProblems());
        // The failed take has dropped the dead entry, so the next one makes a new object.
        Assert.NotNull(pools.Instantiate("tank"));
    }

    [Fact]
    public void TakingAWaitingThingAllocatesNothing()
    {
        pools.NewPool(tank, "tank", 3);
        // Warm-up rounds, with a frame after each, let one-time allocations happen before the
        // measured round.
        for (int i = 0; i < 5; i++, Frames())
            pools.Destroy(pools.Instantiate("tank"));
        long before = GC.GetAllocatedBytesForCurrentThread();
        pools.Destroy(pools.Instantiate("tank"));
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
