using System.Runtime.CompilerServices;
using Orvane.Tests.Kernel;

namespace Orvane.Tests.PathFinding;

/// <summary>A path that nobody claims any more is every world's: no other test may take it while these look at it.</summary>
[Collection(nameof(SharedState))]
public class PathClaimTests
{
    [Fact]
    public void ClaimsAreCountedAndTheLastOneFreesThePath()
    {
        using var world = new DrawnWorld("A.B");
        ABPath path = world.Request('A', 'B');
        object owner = new();
        path.Claim(owner);
        Assert.Throws<InvalidOperationException>(() => path.Claim(owner));
        Assert.Throws<InvalidOperationException>(() => path.Release(world));

        world.Find(path);
        path.Release(world);
        Assert.NotNull(path.vectorPath);
        path.Release(owner);

        Assert.Null(path.vectorPath);
        Assert.StartsWith(
            "You are releasing a path which is not claimed at all",
            Assert.Throws<InvalidOperationException>(() => path.Release(owner)).Message);
    }

    /// <summary>Free paths wait for the next battle, whatever has become of the last one.</summary>
    [Fact]
    public void AFreePathKeepsNothingOfItsWorld()
    {
        (ABPath free, WeakReference world) = SearchAndEnd();

        GC.Collect();

        Assert.False(world.IsAlive);
        Assert.Null(free.vectorPath);
    }

    /// <summary>In a method of its own, whose locals are gone when it returns.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private (ABPath Free, WeakReference World) SearchAndEnd()
    {
        using var world = new DrawnWorld("A.B");
        ABPath path = world.Request('A', 'B', _ => Assert.NotNull(world));
        world.Find(path).Release(world);
        return (path, new(world.World));
    }
}
