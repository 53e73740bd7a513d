/*
 * Checks when and in what form log lines reach their listeners. A line logged on the test's own
 * thread is heard at once, while one from another thread, or from inside a listener, waits for the
 * next call of Frames. Two tests swap Console.Error, which the whole process shares, and put it
 * back at the end.
 */
namespace Engine.Tests;

public class LogTests : GameTest
{
    /// <summary>Otherwise errors of path searches and responses of servers would fail no test.</summary>
    [Fact]
    public void LinesOfOtherThreadsArriveWithTheNextFrame()
    {
        var other = new Thread(static () => Log.Error("from beside"));
        other.Start();
        // The thread has ended before the check, so the empty list shows that its line is held
        // back and not merely late.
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
        // Hearing "a!" has made the listener log "a!!", which would arrive one frame later.
        Log.Written -= echo;

        Assert.Equal(["a", "a!"], heard);
    }

    /// <summary>A program in the background outlives its terminal.</summary>
    [Fact]
    public void LinesForALostTerminalStopNothing()
    {
        var usual = Console.Error;
        var lines = new List<string>();
        // The order matters: hear comes last, so it gets lines only if the exception of fail
        // doesn't end the round.
        Action<LogLine> print = static line => Terminal.PrintError(line.Text), fail = static _ => throw new InvalidOperationException(), hear = line => lines.Add(line.Text);
        Console.SetError(new LostTerminal());
        Log.Written += print + fail + hear;
        try
        {
            Log.Info("a");
            Log.Info("b");
        }
        finally
        {
            // A new combination of the same delegates equals the one added, so this removes the
            // three together.
            Log.Written -= print + fail + hear;
            Console.SetError(usual);
        }
        Assert.Equal(["a", "b"], lines);
    }

    [Theory]
    [InlineData("\e]0;title\a\e[31m", "\uFFFD]0;title\uFFFD\uFFFD[31m")]
    [InlineData("\u009B2J\u007F\b\0", "\uFFFD2J\uFFFD\uFFFD\uFFFD")]
    [InlineData("over\rwritten", "over\uFFFDwritten")]
    [InlineData("a\tb\nc\r\n雪é", "a\tb\nc\r\n雪é")]
    public void ATerminalGetsTextAndNoCommands(string line, string expected)
    {
        TextWriter usual = Console.Error;
        // The empty NewLine keeps the line end out of the compared text.
        using var terminal = new StringWriter { NewLine = "" };
        Console.SetError(terminal);
        Terminal.PrintError(line);
        Console.SetError(usual);
        Assert.Equal(expected, terminal.ToString());
    }

    private sealed class LostTerminal : StringWriter
    {
        public override void WriteLine(string? value) => throw new IOException("Input/output error");
    }
}
