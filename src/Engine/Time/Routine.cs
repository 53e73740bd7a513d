namespace Engine;

/// <summary>A coroutine: a method that spans frames. Other routines can wait for it.</summary>
public sealed class Routine : Wait
{
    private readonly IEnumerator<Wait?> steps;
    private Wait? waitingFor;
    private int lastFrame;
    private bool isDone, isStepping;

    internal Routine(IEnumerator<Wait?> steps) => this.steps = steps;

    public override bool IsDone => isDone;

    internal bool WaitsForEndOfFrame => ReferenceEquals(waitingFor, EndOfFrame);

    /// <summary>
    /// Stops it at its current yield; its "using" and "finally" blocks run. One that stops itself ends at its next yield.
    /// </summary>
    public void Stop()
    {
        if (isDone)
            return;
        isDone = true;
        if (!isStepping)
            Guard.Call(steps, static steps => steps.Dispose());
    }

    /// <summary>Runs to the next yield if its wait is done.</summary>
    internal void Continue()
    {
        if (isDone || lastFrame == Clock.FrameCount && !WaitsForEndOfFrame)
            return;
        try
        {
            if (waitingFor is null or { IsDone: true })
                Step();
        }
        catch (Exception failure)
        {
            Log.Exception(failure);
            isStepping = false;
            Stop();
        }
    }

    internal void Begin()
    {
        lastFrame = -1;
        Continue();
    }

    private void Step()
    {
        lastFrame = Clock.FrameCount;
        isStepping = true;
        bool goesOn = steps.MoveNext();
        isStepping = false;
        waitingFor = steps.Current;
        if (isDone)
            steps.Dispose();
        isDone |= !goesOn;
    }
}
