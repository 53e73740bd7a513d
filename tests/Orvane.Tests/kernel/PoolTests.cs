/*
 * Tests the static pools for lists and objects: which list a claim picks, what a double release
 * does, and how ClearAllPool empties them all. The pools outlive a test, and clearing reaches
 * every one of them, so the class runs in the SharedState collection.
 */
namespace Orvane.Tests.Kernel;

/// <summary>Each test has element types of its own: the pools are found by type.</summary>
[Collection(nameof(SharedState))]
public class PoolTests
{
    /// <summary>
    /// A claim for 100 looks at the last eight lists. A fitting one is taken out with the order of
    /// the others kept. If none fits, the farthest back of the eight is taken and enlarged, and the
    /// last list fills its place: of 1 to 10 it takes 3, and 10 moves there.
    /// </summary>
    [Theory]
    [InlineData(new[] { 4, 200, 8 }, 200, new[] { 4, 8 })]
    [InlineData(new[] { 4, 8, 16 }, 4, new[] { 16, 8 })]
    [InlineData(new[] { 1, 2, 3, 4, 5, 6, 7, 8, 9, 10 }, 3, new[] { 1, 2, 10, 4, 5, 6, 7, 8, 9 })]
    [InlineData(new[] { 200, 1, 2, 3, 4, 5, 6, 7 }, 200, new[] { 1, 2, 3, 4, 5, 6, 7 })]
    public void AClaimWithACapacityLooksAtTheLastFewLists(int[] pooled, int taken, int[] left)
    {
        ListPool<Guid>.Clear();
        List<Guid>[] lists = [.. pooled.Select(capacity => new List<Guid>(capacity))];
        foreach (List<Guid> list in lists)
            ListPool<Guid>.Release(list);

        List<Guid> claimed = ListPool<Guid>.Claim(100);

        Assert.True(claimed.Capacity >= 100);
        Assert.Same(lists[Array.IndexOf(pooled, taken)], claimed);
        // Plain claims take from the end, so the remaining lists come out in reverse.
        Assert.Equal(left.Reverse(), left.Select(_ => ListPool<Guid>.Claim().Capacity));
    }

    [Fact]
    public void AListReleasedTwiceIsKeptOnceAndEmpty()
    {
        List<Half> list = [(Half)1];
        ListPool<Half>.Release(list);
        ListPool<Half>.Release(list);
        Assert.Equal(1, ListPool<Half>.GetSize());
        Assert.Empty(ListPool<Half>.Claim());
        // Handing the same list out twice would give it two owners.
        Assert.NotSame(list, ListPool<Half>.Claim());
    }

    [Fact]
    public void AnObjectReleasedTwiceIsToldTwiceAndKeptOnce()
    {
        var item = new Item();
        ObjectPool<Item>.Release(item);
        ObjectPool<Item>.Release(item);
        // OnEnterPool is called on each release, even when the object is already pooled.
        Assert.Equal(2, item.Entered);
        Assert.Same(item, ObjectPool<Item>.Claim());
        Assert.NotSame(item, ObjectPool<Item>.Claim());
    }

    [Fact]
    public void EveryPoolIsEmptiedEachTimeABattleEnds()
    {
        // Clearing also empties OnAllClear, so a pool has to register again when it is next used;
        // the second round would stay filled if it did not.
        for (int battle = 0; battle < 2; battle++)
        {
            ObjectPool<Item>.Warmup(3);
            ListPool<Item>.Warmup(3, 10);
            Assert.Equal((3, 3), (ObjectPool<Item>.GetSize(), ListPool<Item>.GetSize()));

            PoolType.ClearAllPool();

            Assert.Empty(PoolType.OnAllClear);
            Assert.Equal((0, 0), (ObjectPool<Item>.GetSize(), ListPool<Item>.GetSize()));
        }
    }

    [Fact]
    public void ThreadsShareListsSafelyWhileBattlesEnd()
    {
        Parallel.For(0, 8, thread =>
        {
            for (int i = 0; i < 2000; i++)
            {
                List<int> mine = ListPool<int>.Claim(i % 50);
                Assert.Empty(mine);
                mine.Add(thread);
                if (i % 100 == 0)
                    PoolType.ClearAllPool();
                // A list given to two threads at once would show a foreign number or a wrong count
                // here, also right after a clear.
                Assert.Equal([thread], mine);
                ListPool<int>.Release(mine);
            }
        });
        // Lists released after the last clear inside the loop are still pooled, so the size is 0
        // only after this call.
        PoolType.ClearAllPool();
        Assert.Equal(0, ListPool<int>.GetSize());
    }

    private sealed class Item : IAstarPooledObject
    {
        public int Entered;

        public void OnEnterPool() => Entered++;
    }
}
