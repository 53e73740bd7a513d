namespace Engine;

/// <summary>
/// Plays the states of a controller, which defines their transitions. To choose and blend clips from code, use
/// <see cref="ClipPlayer"/>.
/// </summary>
public sealed class StateAnimator : Component
{
    public AnimatorController? Controller;

    private readonly Dictionary<AnimatorState, ClipState> clips = [];
    private AnimatorState? state;
    private ClipState? clip;

    /// <summary>The name of the state that it is in; empty when it has stopped.</summary>
    public string State => state?.Name ?? "";

    /// <summary>The progress of the state's clip: 1 at its end, and above 1 in a loop's later cycles.</summary>
    public float NormalizedTime => clip?.NormalizedTime ?? 0;

    /// <summary>Whether any state has reached its end. One with a successor is left at once, so its time never shows that.</summary>
    public bool HasReachedEnd { get; private set; }

    /// <summary>Restarts a state; without a name the first.</summary>
    /// <returns>False, and nothing changes, when there is no such state or it has no clip.</returns>
    public bool Play(string name = "")
    {
        AnimatorState? next = Controller == null ? null : Array.Find(Controller.States, state => name.Length == 0 || state.Name == name);
        if (next is null || next.Clip == null)
            return false;
        if (!clips.TryGetValue(next, out ClipState? found))
            clips[next] = found = new ClipState(next.Name, next.Clip, Owner) { Speed = next.Speed };
        (state, clip) = (next, found);
        clip.Time = 0;
        clip.Apply(1);
        return true;
    }

    /// <summary>The current pose stays.</summary>
    public void Stop() => (state, clip) = (null, null);

    protected internal override void OnEnabled()
    {
        if (clip is null)
            Play();
    }

    internal override void OnAnimate()
    {
        if (clip is null)
            return;
        clip.Advance(Clock.Delta);
        HasReachedEnd |= clip.NormalizedTime >= 1;
        if (clip.NormalizedTime >= 1 && state!.Next.Length > 0 && Play(state.Next))
            return;
        clip.Apply(1);
    }
}
