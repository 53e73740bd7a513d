/*
 * Runs one CountDown component through frames of chosen length and checks what its callbacks hear
 * and when its entries go. Callbacks write into the told list, whose order is what the tests
 * compare. A removal waits for the next frame, so several tests remove and add the same name in
 * between.
 */
namespace Client.Tests;

public class CountDownTests : ClientTest
{
    private readonly List<string> told = [];
    private readonly CountDown clock;

    public CountDownTests() => clock = new SceneObject("clock").Add<CountDown>();

    private static int In(int seconds) => (int)GameTime.GetSecTime() + seconds;

    /// <summary>The server's clock moves with the machine's, so a tick may find a second less.</summary>
    private static void AssertClose(string expected, string actual) =>
        Assert.InRange((TimeSpan.Parse(expected) - TimeSpan.Parse(actual)).TotalSeconds, 0, 1);

    [Fact]
    public void ACountdownIsToldAtOnceAndThenEverySecond()
    {
        clock.Add("build", In(10), told.Add);
        AssertClose("00:00:10", Assert.Single(told));
        Assert.Equal("00:00", clock.GetLeftTime("build"));
        Game.Frame(0.9f);
        Assert.Single(told);
        // One tick a frame; the rest of the time isn't lost.
        Game.Frame(1.2f);
        Game.Frame(0);
        Assert.Equal(3, told.Count);
        AssertClose("00:00:10", "00:" + clock.GetLeftTime("build"));

        // The null callback leaves the earlier one in place, so told still hears the new end time,
        // shown as zero because it has passed.
        clock.Add("build", In(-5), null);
        Game.Frame(1);
        Assert.Equal("00:00:00", told[^1]);
    }

    [Fact]
    public void ACountdownEndsWithTheFrameAfterItsRemoval()
    {
        clock.Add("build", In(10), told.Add);
        clock.Remove("build");
        // Adding the name again doesn't cancel the pending removal: the entry can be read until
        // the frame and is gone after it.
        clock.Add("build", In(20), null);
        Frames();
        clock.Remove("build");
        clock.Remove("build");
        clock.Add("build", In(20), null);
        clock.GetLeftTime("build");
        Frames();
        Assert.Throws<KeyNotFoundException>(() => clock.GetLeftTime("build"));
        clock.Remove("build");
        clock.RemoveCallBack("build");
    }

    /// <summary>
    /// Entries tick from the latest added to the earliest. The exception in first is reported and
    /// the tick goes on; RemoveAll in middle then keeps last from being told.
    /// </summary>
    [Fact]
    public void WhoIsToldMayChangeTheCountdowns()
    {
        bool isTicking = false;
        clock.Add("last", In(10), _ => told.Add("last"));
        clock.Add("middle", In(10), _ =>
        {
            told.Add("middle");
            if (isTicking)
                clock.RemoveAll();
        });
        clock.Add("first", In(10), _ =>
        {
            told.Add("first");
            if (isTicking)
                throw new InvalidOperationException("broken");
        });
        clock.Remove("last");
        told.Clear();
        isTicking = true;
        clock.Add("last", In(10), null);
        Game.Frame(1);
        Assert.Equal(["InvalidOperationException: broken"], TakeProblems());
        Assert.Equal(["first", "middle"], told);
    }

    [Fact]
    public void ARemovalConcernsNoLaterCountdown()
    {
        clock.Add("build", In(10), null);
        clock.Remove("build");
        clock.RemoveAll();
        clock.Add("build", In(10), null);
        Frames();
        Assert.Equal("00:00", clock.GetLeftTime("build"));
    }
}
