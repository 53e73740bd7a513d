using System.Collections;

namespace Orvane;

/// <summary>
/// Runs a routine over several updates of its owner. A routine may yield another one, which then runs to its end first,
/// or this runner itself, to go on at once.
/// </summary>
public class OrvCoroutine
{
    /// <summary>The innermost routine, which runs, is on top.</summary>
    private readonly Stack<IEnumerator> mRoutines = [];

    /// <summary>Whether something is left to run.</summary>
    public bool IsValid => mRoutines.Count > 0;

    /// <summary>What the routine yielded last.</summary>
    public object? Result { get; private set; }

    /// <summary>Starts a routine that replaces the one before; null stops the runner.</summary>
    public void InternalRoutine(IEnumerator? routine)
    {
        Clear();
        if (routine is not null)
            mRoutines.Push(routine);
    }

    public void Clear()
    {
        mRoutines.Clear();
        Result = null;
    }

    /// <summary>One step. A routine that was yielded takes its first one in the next update.</summary>
    public void _Update()
    {
        while (Step())
        {
            object? yielded = mRoutines.Peek().Current;
            Result = yielded is IEnumerator || yielded == this ? null : yielded;
            if (yielded is IEnumerator nested)
                mRoutines.Push(nested);
            if (yielded != this)
                return;
        }
    }

    /// <summary>Whether a routine came to a yield; those that end hand over to the one that yielded them.</summary>
    private bool Step()
    {
        while (mRoutines.TryPeek(out IEnumerator? routine))
        {
            if (routine.MoveNext())
                return IsValid;
            // In its last step it may have started another one to replace itself.
            if (IsValid && mRoutines.Peek() == routine)
                mRoutines.Pop();
        }
        return false;
    }
}
