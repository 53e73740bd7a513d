using Engine;

namespace Orvane;

/// <summary>
/// Asks for the paths of one unit. Only the latest request counts: a new one cancels that which is still searched. A
/// finished path goes through the modifiers, then to the callbacks; whoever keeps it longer claims it.
/// </summary>
public class NiceSeeker
{
    private const int TagCount = 32;

    public readonly NiceStartEndModifier startEndModifier = new();

    /// <summary>The tags that paths may cross, a bit each.</summary>
    public int traversableTags = 1;

    /// <summary>The older form of the same setting, for callers that still read it. Searches ignore it.</summary>
    public readonly TagMask traversableTagsCompatibility = new(-1, -1);

    /// <summary>Extra cost of each tag.</summary>
    public int[] tagPenalties = new int[TagCount];

    /// <summary>Called with every finished path, after the request's own callback.</summary>
    public OnPathDelegate? pathCallback;

    /// <summary>Called with every path before its search.</summary>
    public OnPathDelegate? preProcessPath;

    /// <summary>Called with every found path before the modifiers work on it.</summary>
    public OnPathDelegate? postProcessPath;

    /// <summary>The lists of the last completed request. They are the path's own: copy them, or claim the path.</summary>
    public List<Vector3>? lastCompletedVectorPath;

    /// <inheritdoc cref="lastCompletedVectorPath"/>
    public List<GraphNode>? lastCompletedNodePath;

    private readonly NiceAstarPath active;
    private readonly OnPathDelegate onPathDelegate;
    private readonly List<IPathModifier> modifiers = [];
    private Path? path;

    /// <summary>The completed request that is still claimed.</summary>
    private Path? prevPath;

    /// <summary>The latest request hasn't come back. One that has may be reused by now, in another world too.</summary>
    private bool isWaiting;

    private OnPathDelegate? tmpPathCallback;

    public NiceSeeker(NiceAstarPath _active)
    {
        active = _active;
        onPathDelegate = OnPathReturned;
        startEndModifier.Awake(this);
    }

    public enum ModifierPass
    {
        PreProcess = 0,
        PostProcess = 2,
    }

    /// <summary>The latest request.</summary>
    public Path? GetCurrentPath() => path;

    /// <summary>Nothing is being searched for this requester, or waiting for it. False until its callbacks have run.</summary>
    public bool IsDone() => !isWaiting;

    /// <summary>A path that isn't searched, for a way that is known.</summary>
    public ABPath GetNewPath(Vector3 start, Vector3 end) => ABPath.Construct(start, end, active, null);

    /// <param name="graphMask">The graphs to search, a bit each.</param>
    public Path StartPath(Vector3 start, Vector3 end, OnPathDelegate? callback = null, int graphMask = -1) =>
        StartPath(GetNewPath(start, end), callback, graphMask);

    /// <summary>Has a path searched. One that the world refuses comes back as failed, without a callback.</summary>
    public Path StartPath(Path p, OnPathDelegate? callback = null, int graphMask = -1)
    {
        p.enabledTags = traversableTags;
        p.tagPenalties = tagPenalties;
        CancelCurrentPath();
        (path, isWaiting) = (p, true);
        tmpPathCallback = callback;
        p.callback += onPathDelegate;
        p.nnConstraint.graphMask = graphMask;
        RunModifiers(ModifierPass.PreProcess, p);
        active.StartPath(p);
        isWaiting = p.state != PathState.Created;
        return p;
    }

    public void RegisterModifier(IPathModifier mod) => modifiers.Add(mod);

    public void DeregisterModifier(IPathModifier mod) => modifiers.Remove(mod);

    public void PostProcess(Path p) => RunModifiers(ModifierPass.PostProcess, p);

    public void RunModifiers(ModifierPass pass, Path p)
    {
        SortModifiers();
        (pass == ModifierPass.PreProcess ? preProcessPath : postProcessPath)?.Invoke(p);
        if (pass == ModifierPass.PreProcess)
        {
            foreach (IPathModifier modifier in modifiers)
                modifier.PreProcess(p);
            return;
        }
        ModifierData data = ModifierData.All;
        IPathModifier? previous = null;
        foreach (IPathModifier modifier in modifiers)
        {
            ModifierData source = ModifierConverter.Convert(p, data, modifier.input);
            if (source == ModifierData.None)
            {
                DebugUtils.Log(
                    $"Error converting {previous?.GetType().Name ?? "original"}'s output to " +
                    $"{modifier.GetType().Name}'s input.\n" +
                    "Try rearranging the modifier priorities on the Seeker.");
                return;
            }
            modifier.Apply(p, source);
            data = modifier.output;
            previous = modifier;
        }
    }

    public void OnPartialPathComplete(Path? p) => OnPathComplete(p, sendCallbacks: false);

    public void OnMultiPathComplete(Path? p) => OnPathComplete(p, runModifiers: false);

    /// <summary>Finishes the current request. One that was replaced meanwhile is ignored.</summary>
    public void OnPathComplete(Path? p, bool runModifiers = true, bool sendCallbacks = true)
    {
        if (p is null || p != path)
            return;
        if (runModifiers && !p.error)
            PostProcess(p);
        if (!sendCallbacks)
            return;
        p.Claim(this);
        (lastCompletedNodePath, lastCompletedVectorPath) = (p.path, p.vectorPath);
        tmpPathCallback?.Invoke(p);
        pathCallback?.Invoke(p);
        prevPath = p;
        ReleaseClaimedPath();
    }

    /// <summary>Gives up the claim on the completed request, if there still is one.</summary>
    public void ReleaseClaimedPath()
    {
        prevPath?.ReleaseSilent(this);
        prevPath = null;
    }

    /// <summary>The unit is gone.</summary>
    public void OnDestroy()
    {
        ReleaseClaimedPath();
        startEndModifier.OnDestroy();
    }

    private void OnPathReturned(Path p)
    {
        try
        {
            OnPathComplete(p);
        }
        finally
        {
            // A callback may have made the next request already.
            if (p == path)
                isWaiting = false;
        }
    }

    private void CancelCurrentPath()
    {
        if (!isWaiting || path!.state > PathState.Processing)
            return;
        path.Error();
        path.LogError(
            "Canceled path because a new one was requested.\n" +
            "This happens when a new path is requested from the seeker when one was already being calculated.\n" +
            "For example if a unit got a new order, you might request a new path directly instead of waiting for the now " +
            "invalid path to be calculated. Which is probably what you want.\n" +
            "If you are getting this a lot, you might want to consider how you are scheduling path requests.");
    }

    /// <summary>By priority; equal ones stay in the order in which they came.</summary>
    private void SortModifiers()
    {
        for (int i = 1; i < modifiers.Count; i++)
        {
            IPathModifier moving = modifiers[i];
            int place = i;
            for (; place > 0 && modifiers[place - 1].Priority < moving.Priority; place--)
                modifiers[place] = modifiers[place - 1];
            modifiers[place] = moving;
        }
    }
}
