/*
 * Resumes yielded routines in two passes, one for those waiting for the end of the frame, one for
 * the rest.
 */
namespace Engine;

/// <summary>Resumes the running routines, in the order in which they started.</summary>
public sealed class Routines
{
    private readonly List<Routine> running = [];

    internal void Begin(Routine routine)
    {
        routine.Begin();
        if (!routine.IsDone)
            running.Add(routine);
    }

    internal void ContinueFrame() => Continue(endOfFrame: false);

    internal void ContinueEndOfFrame() => Continue(endOfFrame: true);

    private void Continue(bool endOfFrame)
    {
        // Routines begun meanwhile have just run to their first yield, so the count leaves them
        // out.
        for (int i = 0, count = running.Count; i < count; i++)
        {
            if (running[i].WaitsForEndOfFrame == endOfFrame)
                running[i].Continue();
        }
        running.RemoveAll(static routine => routine.IsDone);
    }
}
