/*
 * Tests single timers and the manager that runs timers and delayed actions. Time passes through
 * the step given to Update or RUpdate, so nothing waits for a real clock. Callbacks add their
 * names to fired, and the tests compare that list after each step. Several callbacks change the
 * manager while it is in its pass.
 */
namespace Orvane.Tests.Kernel;

public class OrvTimerTests
{
    private readonly OrvTimerMgr manager = new();
    private readonly List<string> fired = [];

    /// <summary>
    /// Each character stands for one update, X for a firing. With interval 2, four steps of 0.5
    /// reach the first firing, and with AutoReset the next is due at 4. A single step of 10 owes
    /// five firings, at 2, 4, 6, 8 and 10, which are paid one per update, even by steps of 0.
    /// </summary>
    [Theory]
    [InlineData(false, new[] { 0.5f, 0.5f, 0.5f, 0.5f, 2, 2 }, "...X..")]
    [InlineData(true, new[] { 0.5f, 0.5f, 0.5f, 0.5f, 0.5f, 1.5f }, "...X.X")]
    [InlineData(true, new[] { 10f, 0, 0, 0, 0, 0 }, "XXXXX.")]
    public void ATimerFiresOnceAnUpdateUntilItHasCaughtUp(bool autoReset, float[] steps, string expected)
    {
        OrvTimer timer = Started(2, "X");
        timer.AutoReset = autoReset;

        string result = string.Concat(steps.Select(step =>
        {
            fired.Clear();
            timer.Update(step);
            return fired.FirstOrDefault(".");
        }));

        Assert.Equal(expected, result);
    }

    [Fact]
    public void ATimerStartedAgainGoesOnFromItsOldTime()
    {
        OrvTimer timer = Started(2, "X");
        timer.Update(2);
        Assert.False(timer.Enabled);

        // Start does not set the elapsed time back: it is still 2, so a step of 0 is enough to
        // fire again.
        timer.Start();
        timer.Update(0);

        Assert.Equal(["X", "X"], fired);
    }

    [Fact]
    public void ANewIntervalIsAddedToARunningTimersNextFiring()
    {
        OrvTimer timer = Started(2, "X");
        // The new interval is added to the firing due at 2, which moves it to 5: nothing happens
        // at 4.9.
        timer.Interval = 3;
        timer.Update(4.9f);
        Assert.Empty(fired);
        timer.Update(0.1f);
        Assert.Single(fired);

        // The timer has stopped by now, so the new interval counts from 0 once ElapsedTime is
        // reset, and the firing is due at 7.
        timer.Interval = 7;
        timer.ElapsedTime = 0;
        timer.Start();
        timer.Update(7);
        Assert.Equal(2, fired.Count);
    }

    [Fact]
    public void TimersGoBeforeActionsAndEachInItsOrder()
    {
        // Actions are queued before the timers are added, to show that timers still go first.
        manager.DelayAction(0, () => fired.Add("action 1"));
        manager.DelayAction(0, () => fired.Add("action 2"));
        manager.AddTimer(Started(1, "timer 1"));
        manager.AddTimer(Started(1, "timer 2"));

        manager.RUpdate(1);

        Assert.Equal(["timer 1", "timer 2", "action 1", "action 2"], fired);
    }

    [Fact]
    public void ATimerAddedTwiceRunsTwiceAsFastUntilOneIsRemoved()
    {
        OrvTimer timer = Started(100, "X");
        // Two entries add 2 to the elapsed time in the first tick, and the one left adds 1 in the
        // second, which makes 3.
        manager.AddTimer(timer);
        manager.AddTimer(timer);
        manager.RUpdate(1);
        manager.RemoveTimer(timer);
        manager.RUpdate(1);

        Assert.Equal(3, timer.ElapsedTime);
    }

    [Fact]
    public void AnActionRunsInTheFirstTickThatReachesItsDelay()
    {
        // With ticks of 0.5, the delay of 0.6 is reached at 1.0 and that of 1.4 at 1.5, so the
        // action queued first runs last.
        manager.DelayAction(1.4f, () => fired.Add("late"));
        manager.DelayAction(0.6f, () => fired.Add("soon"));

        manager.RUpdate(0.5f);
        Assert.Empty(fired);
        manager.RUpdate(0.5f);
        Assert.Equal(["soon"], fired);
        manager.RUpdate(0.5f);
        manager.RUpdate(0.5f);

        Assert.Equal(["soon", "late"], fired);
    }

    [Fact]
    public void AnActionQueuedDuringThePassTakesPartInIt()
    {
        // The inner action is queued during the pass, and the pass's own 0.5 counts towards its
        // delay, so it runs in the same tick.
        manager.DelayAction(0, () => manager.DelayAction(0.5f, () => fired.Add("follow-up")));
        manager.RUpdate(0.5f);
        Assert.Equal(["follow-up"], fired);
    }

    [Fact]
    public void AnActionThatQueuesItselfForEverDoesNotHoldTheTick()
    {
        int runs = 0;
        void Again()
        {
            runs++;
            manager.DelayAction(0, Again);
        }
        Again();

        // Each run queues the next with no delay, so the manager has to break off the pass by
        // itself for this call to return.
        manager.RUpdate(1);
        int first = runs;
        manager.RUpdate(1);

        Assert.True(runs > first, "the chain goes on in the next tick");
    }

    [Fact]
    public void AFailingActionLeavesThePassAndIsNotRunAgain()
    {
        manager.DelayAction(0, () => throw new FormatException());
        manager.DelayAction(0, () => fired.Add("next"));

        // The error leaves RUpdate. If the failed action were still queued, the next call would
        // throw again; the action behind it must survive and run once.
        Assert.Throws<FormatException>(() => manager.RUpdate(1));
        manager.RUpdate(1);
        manager.RUpdate(1);

        Assert.Equal(["next"], fired);
    }

    [Fact]
    public void AnActionMayEndTheBattle()
    {
        // Clear runs inside the pass and has to drop the action that is already waiting behind it.
        manager.DelayAction(0, manager.Clear);
        manager.DelayAction(0, () => fired.Add("after the end"));
        manager.RUpdate(1);
        manager.RUpdate(1);
        Assert.Empty(fired);
    }

    private OrvTimer Started(float interval, string name)
    {
        var timer = new OrvTimer(interval) { onElapsed = _ => fired.Add(name) };
        timer.Start();
        return timer;
    }
}
