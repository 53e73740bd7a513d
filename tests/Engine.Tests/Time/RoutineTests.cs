/*
 * Checks when routines go on as frames pass and how they end: by finishing, stopping, failing or
 * losing their object. The routines are iterators started by an empty component, and they write to
 * a shared list that tells how far they came. Their finally blocks write to it too, which shows
 * that an ended routine is disposed and not just left standing.
 */
namespace Engine.Tests;

public class RoutineTests : GameTest
{
    private readonly List<string> steps = [];

    [Fact]
    public void ARoutineBeginsAtOnceAndWaitsForFramesAndTimes()
    {
        Routine routine = new SceneObject("a").Add<Host>().StartRoutine(Steps());
        Assert.Equal(["begun"], steps);

        Frames();
        Assert.Equal("next frame", steps[^1]);
        // Frames last 1/30 s here, so three make 0.1 s, short of the 0.11 s waited for; the fourth
        // passes it, and the frame's end follows within that same frame.
        Frames(3);
        Assert.Equal("next frame", steps[^1]);
        Frames();
        Assert.Equal(["begun", "next frame", "0.11 s later", "frame's end"], steps);
        Assert.True(routine.IsDone);
    }

    [Fact]
    public void ItEndsWithItsObjectAndClosesWhatItOpened()
    {
        var sceneObject = new SceneObject("a");
        sceneObject.Add<Host>().StartRoutine(Steps());

        // Being switched off ends the routine for good; switching the object on again doesn't
        // revive it, so the two frames add nothing.
        sceneObject.Active = false;
        sceneObject.Active = true;
        Frames(2);

        Assert.Equal(["begun", "closed"], steps);
    }

    [Fact]
    public void OneThatStopsItselfEndsAtItsNextYieldAndCloses()
    {
        Host host = new SceneObject("a").Add<Host>();
        host.StartRoutine(StopsItself(host));
        Frames(2);

        // An iterator can't be disposed while it is running, so the step after StopRoutines still
        // happens. The finally block runs once the next yield is reached.
        Assert.Equal(["stopped", "closed"], steps);
    }

    [Fact]
    public void AFailureEndsOnlyThatRoutine()
    {
        Host host = new SceneObject("a").Add<Host>();
        // Started first, so that its failure comes ahead of the other routine's step in the same
        // frame.
        host.StartRoutine(Fails());
        host.StartRoutine(Steps());
        Frames();

        Assert.Equal(["InvalidOperationException: broken"], TakeProblems());
        Assert.Equal("next frame", steps[^1]);
    }

    [Fact]
    public void AFailingConditionEndsTheRoutineAndClosesWhatItOpened()
    {
        new SceneObject("a").Add<Host>().StartRoutine(Waits());
        Frames(2);

        Assert.Equal(["InvalidOperationException: broken"], TakeProblems());
        Assert.Equal(["closed"], steps);
    }

    [Fact]
    public void ARepeatedCallComesAtOnceAndThenEveryFewSecondsUntilStopped()
    {
        int calls = 0;
        Routine repeating = new SceneObject("a").Add<Host>().RunEvery(0.1f, () => calls++);
        Assert.Equal(1, calls);
        // Seven frames are about 0.23 s: calls come at 0, 0.1 and 0.2 s, and the one at 0.3 s is
        // still out of reach.
        Frames(7);
        Assert.Equal((3, false), (calls, repeating.IsDone));

        repeating.Stop();
        Frames(7);
        Assert.Equal((3, true), (calls, repeating.IsDone));
    }

    private IEnumerator<Wait?> StopsItself(Host host)
    {
        try
        {
            yield return null;
            host.StopRoutines();
            steps.Add("stopped");
            yield return null;
            steps.Add("never");
        }
        finally
        {
            steps.Add("closed");
        }
    }

    private static IEnumerator<Wait?> Fails()
    {
        yield return null;
        throw new InvalidOperationException("broken");
    }

    private IEnumerator<Wait?> Waits()
    {
        try
        {
            // The condition throws in whoever evaluates it, not inside this iterator, so the
            // finally block runs only if the iterator is then disposed.
            yield return Wait.Until(static () => throw new InvalidOperationException("broken"));
        }
        finally
        {
            steps.Add("closed");
        }
    }

    private IEnumerator<Wait?> Steps()
    {
        try
        {
            steps.Add("begun");
            yield return null;
            steps.Add("next frame");
            yield return Wait.Seconds(0.11f);
            steps.Add("0.11 s later");
            yield return Wait.EndOfFrame;
        }
        finally
        {
            // Three entries mean that the body ran to its end; with fewer, the routine was ended
            // early.
            steps.Add(steps.Count == 3 ? "frame's end" : "closed");
        }
    }

    private sealed class Host : Component;
}
