/*
 * Tests three containers that reuse their storage: FastPool, which hands out items by index,
 * FastStack, and the static QorObjectPool, which tells its items when they return.
 */
namespace Client.Tests;

public class PoolTests
{
    [Fact]
    public void PlacesComeBackLastFirst()
    {
        var pool = new FastPool<FastStack<int>>();
        FastStack<int>[] items = [.. Enumerable.Range(0, 8).Select(_ => pool.Claim())];
        Assert.Equal(Enumerable.Range(0, 8), items.Select(item => item.poolIndex));
        Assert.Equal(16, pool.innerArray.Length);
        items[1].Add(5);

        Assert.True(pool.Release(items[1]));
        Assert.True(pool.Release(items[0]));
        // The second release is refused, so Count is 6 and not 5.
        Assert.False(pool.Release(items[0]));
        Assert.Equal(6, pool.Count);
        Assert.Same(items[0], pool.Claim());
        Assert.Same(items[1], pool.Claim());
        // The 5 added before the release is gone when the stack is claimed again.
        Assert.Equal(0, items[1].Count);

        pool.FastClear();
        Assert.Equal((0, 0), (pool.Count, pool.PeakCount));
        // FastClear resets the counts but keeps the items, so the first one is handed out again.
        Assert.Same(items[0], pool.Claim());
    }

    [Fact]
    public void AStackGrowsAndKeepsItsOrder()
    {
        var stack = new FastStack<int>();
        for (int i = 0; i < 9; i++)
            stack.Add(i);
        Assert.Equal((16, 8, 7), (stack.Capacity, stack.Pop(), stack.Peek()));
        stack.FastClear();
        Assert.Equal((0, 16), (stack.Count, stack.Capacity));
        Assert.Throws<IndexOutOfRangeException>(() => stack.Pop());
        // The failed Pop must not leave the count at -1.
        Assert.Equal(0, stack.Count);
    }

    [Fact]
    public void AFreeItemIsHeldOnce()
    {
        // The pool is static and shared by its users, so the test empties it first.
        QorObjectPool<Visitor>.Clear();
        QorObjectPool<Visitor>.Warmup(5);
        // Warmup fills up to a size: 3 after 5 leaves 5, not 8.
        QorObjectPool<Visitor>.Warmup(3);
        Assert.Equal(5, QorObjectPool<Visitor>.GetSize());

        Visitor visitor = QorObjectPool<Visitor>.Claim();
        // Filling the pool may already have counted, so the count starts anew here.
        visitor.Returns = 0;
        QorObjectPool<Visitor>.Release(visitor);
        QorObjectPool<Visitor>.Release(visitor);
        Assert.Equal((5, 1), (QorObjectPool<Visitor>.GetSize(), visitor.Returns));
        Assert.Same(visitor, QorObjectPool<Visitor>.Claim());
    }

    private sealed class Visitor : IPooledObject
    {
        public int Returns { get; set; }

        public void OnEnterPool() => Returns++;
    }
}
