/*
 * Steps an OrvCoroutine by hand and checks after each update what it last yielded and which parts
 * of the routines ran. The Update helper clears the log first, so each tuple describes one step.
 */
using System.Collections;

namespace Orvane.Tests.Kernel;

public class OrvCoroutineTests
{
    private readonly OrvCoroutine runner = new();
    private readonly List<string> log = [];

    [Fact]
    public void ANestedRoutineStartsWithTheNextUpdateAndHandsBackAtOnce()
    {
        runner.InternalRoutine(Outer());

        // This update just takes the nested routine, whose body starts with the next one. When
        // Inner ends, Outer goes on within the same update. After the end, Result keeps the last
        // value, 2.
        Assert.Equal((null, ""), Update());
        Assert.Equal((1, "inner"), Update());
        Assert.Equal((2, "inner ends, outer"), Update());
        Assert.True(runner.IsValid);
        Assert.Equal((2, "outer ends"), Update());
        Assert.False(runner.IsValid);
        Assert.Equal((2, ""), Update());

        IEnumerator Outer()
        {
            yield return Inner();
            log.Add("outer");
            yield return 2;
            log.Add("outer ends");
        }

        IEnumerator Inner()
        {
            log.Add("inner");
            yield return 1;
            log.Add("inner ends");
        }
    }

    [Fact]
    public void ARoutineThatYieldsItsRunnerGoesOnAtOnce()
    {
        // Yielding the runner itself costs no update: both are passed over and "v" is reached in
        // one.
        runner.InternalRoutine(new object[] { runner, runner, "v" }.GetEnumerator());
        runner._Update();
        Assert.Equal("v", runner.Result);
    }

    [Fact]
    public void ARoutineMayPutAnotherInItsOwnPlace()
    {
        runner.InternalRoutine(First());
        runner._Update();
        Assert.Equal("second", runner.Result);

        IEnumerator First()
        {
            // First ends right after this call, and its ending must not discard the routine just
            // put in.
            runner.InternalRoutine(new[] { "second" }.GetEnumerator());
            yield break;
        }
    }

    private (object? Result, string Log) Update()
    {
        log.Clear();
        runner._Update();
        return (runner.Result, string.Join(", ", log));
    }
}
