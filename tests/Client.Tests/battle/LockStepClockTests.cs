/*
 * Drives a QorLockStepSynchronizer by hand, without a battle. SyncTime hands it turns, Frame moves
 * the game's clock and calls Update, and the two callbacks write down each turn and step in the
 * order they come. The tests then read that list or RunFrame, the number of steps run.
 */
namespace Client.Tests;

public class LockStepClockTests : ClientTest
{
    private readonly QorLockStepSynchronizer clock = new();
    private readonly List<string> told = [];

    /// <summary>
    /// A step within a turn lasts 0.05 seconds; a call with another length is noted as "free", as
    /// happens before the first turn is known.
    /// </summary>
    public LockStepClockTests() => clock.Start(turn => told.Add($"turn {turn}"), dt => told.Add(dt == 0.05f ? "step" : "free"));

    [Theory]
    [InlineData(0, 50)]
    [InlineData(1, 51)]
    [InlineData(1, 100)]
    [InlineData(2, 101)]
    [InlineData(2, 34, 34, 34)]
    public void ASliceNeedsMoreThanItsLength(int steps, params int[] frames)
    {
        // Eight seconds are open, so the frames alone limit the steps: three of 34 ms make 102 ms,
        // enough for two slices.
        clock.SyncTime(1000, 9000);
        foreach (int milliseconds in frames)
            Frame(milliseconds);
        Assert.Equal(steps, clock.RunFrame);
    }

    [Fact]
    public void TurnsAreAnnouncedBeforeTheirStepsAndWaitingIsNotMadeUp()
    {
        Frame(60);
        clock.SyncTime(1000, 1000);
        // The clock has no turn to play here. These 200 ms would be worth four steps, yet the next
        // frame brings just one.
        Frame(200);
        clock.SyncTime(1000, 1100);
        clock.SyncTime(1100, 1140);
        clock.SyncTime(1140, 1200);
        Frame(50);
        Assert.Equal(["free", "turn 1000", "step"], told);

        Frame(300);
        // The turn from 1100 to 1140 is shorter than a slice and is not announced, but its time
        // counts: 200 ms of turns give four steps.
        Assert.Equal(["free", "turn 1000", "step", "step", "turn 1140", "step", "step"], told);
    }

    [Theory]
    [InlineData(25, 1)]
    [InlineData(26, 5)]
    [InlineData(200, 5)]
    public void ABacklogIsCaughtUp(uint turns, int steps)
    {
        for (ulong i = 0; i < turns; i++)
            clock.SyncTime(1000 + i * 50, 1050 + i * 50);
        // With 25 slices waiting, a frame of 51 ms runs one step; from 26 on it runs five, and 200
        // bring no more than that.
        Frame(51);
        Assert.Equal(steps, clock.RunFrame);
    }

    [Fact]
    public void ATurnBeforeTheFirstIsRefusedAndAStepMayStopTheClock()
    {
        clock.Start(null, _ => clock.Stop());
        clock.SyncTime(1000, 2000);
        Assert.Throws<OverflowException>(() => clock.SyncTime(900, 950));
        Frame(300);
        // Stopping from inside a step ends the running update too, though 300 ms were due.
        Assert.Equal(0, clock.RunFrame);
    }

    [Fact]
    public void AStepThatFailsCountsAsMuchAsAnother()
    {
        int steps = 0;
        clock.Start(static _ => throw new FormatException("turn"), _ => throw new FormatException($"step {++steps}"));
        clock.SyncTime(1000, 1100);
        // The turn holds two slices, so two updates throw and the other three find nothing to run.
        // The turn callback's exception is reported as a problem instead and does not keep the
        // step from running.
        for (int i = 0; i < 5; i++)
        {
            Clock.Advance(0.051f);
            if (i < 2)
                Assert.Throws<FormatException>(clock.Update);
            else
                clock.Update();
        }
        Assert.Equal((2, 2), (steps, clock.RunFrame));
        Assert.Equal(["FormatException: turn"], TakeProblems());
    }

    private void Frame(int milliseconds)
    {
        Clock.Advance(milliseconds / 1000f);
        clock.Update();
    }
}
