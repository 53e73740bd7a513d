namespace Engine.Tests;

public class LogTests : GameTest
{
    /// <summary>Otherwise errors of path searches and responses of servers would fail no test.</summary>
    [Fact]
    public void LinesOfOtherThreadsArriveWithTheNextFrame()
    {
        var other = new Thread(static () => Log.Error("from beside"));
        other.Start();
        other.Join();
        Assert.Empty(TakeProblems());

        Frames();
        Assert.Equal(["from beside"], TakeProblems());
    }

    [Fact]
    public void AListenerThatLogsReceivesItsLinesInTheNextFrame()
    {
        var heard = new List<string>();
        Action<LogLine> echo = line =>
        {
            heard.Add(line.Text);
            Log.Info(line.Text + "!");
        };
        Log.Written += echo;
        Log.Info("a");
        Assert.Equal(["a"], heard);
        Frames();
        Log.Written -= echo;

        Assert.Equal(["a", "a!"], heard);
    }
}
