namespace Engine;

/// <summary>A method that spans frames. Others can wait for it.</summary>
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
    /// Ends it where it stands; what it opened with "using" or guards with "finally" is closed. One that stops itself from
    /// within ends at its next yield.
    /// </summary>
    public void Stop()
    {
        if (isDone)
            return;
        isDone = true;
        if (!isStepping)
            Guard.Call(steps, static steps => steps.Dispose());
    }

    /// <summary>Goes on to the next yield if what it waits for is over.</summary>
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
