namespace Engine.Tests;

public class RoutineTests : GameTest
{
    private readonly List<string> steps = [];

    [Fact]
    public void ARoutineBeginsAtOnceAndWaitsForFramesAndTimes()
    {
        Routine routine = new SceneObject("a").Add<Host>().Run(Steps());
        Assert.Equal(["begun"], steps);

        Frames();
        Assert.Equal("next frame", steps[^1]);
        Frames(3);
        Assert.Equal("next frame", steps[^1]);
        Frames();
        Assert.Equal(["begun", "next frame", "0.11 s later", "frame's end"], steps);
        Assert.True(routine.IsOver);
    }

    [Fact]
    public void ItEndsWithItsObjectAndClosesWhatItOpened()
    {
        var thing = new SceneObject("a");
        thing.Add<Host>().Run(Steps());

        thing.Active = false;
        thing.Active = true;
        Frames(2);

        Assert.Equal(["begun", "closed"], steps);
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
            steps.Add(steps.Count == 3 ? "frame's end" : "closed");
        }
    }

    private sealed class Host : Component;
}
