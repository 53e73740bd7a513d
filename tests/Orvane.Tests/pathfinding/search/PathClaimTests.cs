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
}
