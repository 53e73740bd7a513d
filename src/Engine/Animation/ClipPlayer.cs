namespace Engine;

/// <summary>
/// Plays clips on its object's hierarchy: queued, cross-faded or blended. Bones are posed after updates and routines; late
/// updates can adjust them on top.
/// </summary>
public sealed class ClipPlayer : Component
{
    /// <summary>The clips by name.</summary>
    public Dictionary<string, Clip> Clips = [];

    /// <summary>The clip that <see cref="Play()"/> starts; empty for no default.</summary>
    public string Default = "";

    /// <summary>Starts the default clip whenever it is enabled.</summary>
    public bool PlaysOnEnable = true;

    /// <summary>Poses bones even while their model is off screen. Clip time advances either way.</summary>
    public bool AnimatesOffscreen;

    /// <summary>The states created so far, sorted by layer.</summary>
    private readonly List<ClipState> states = [];
    private readonly List<ClipState> queue = [];
    private List<SkinnedRenderer>? models;

    /// <summary>A frame has shown its clips since it was enabled. Until then, a default clip is no pose to fade from.</summary>
    private bool wasShown;

    /// <summary>Whether any clip is playing or queued.</summary>
    public bool IsPlaying
    {
        get
        {
            foreach (ClipState state in states)
            {
                if (state.Enabled)
                    return true;
            }
            return false;
        }
    }

    /// <summary>A clip's playback state; null when there is no clip of that name.</summary>
    public ClipState? State(string name)
    {
        foreach (ClipState state in states)
        {
            if (state.Name == name)
                return state;
        }
        if (!Clips.TryGetValue(name, out Clip? clip) || clip == null)
            return null;
        var added = new ClipState(name, clip, Owner);
        states.Add(added);
        return added;
    }

    public bool Has(string name) => State(name) is not null;

    /// <summary>Binds every clip to the hierarchy now, so that playing one for the first time allocates nothing.</summary>
    public void BindAll()
    {
        foreach (string name in Clips.Keys)
            State(name)?.Bind();
    }

    /// <summary>Plays the default clip, if there is one.</summary>
    public bool Play() => Play(Default);

    /// <summary>Plays a clip and stops all others. A clip that is already playing continues.</summary>
    /// <returns>False, and nothing changes, when there is no clip of that name.</returns>
    public bool Play(string name)
    {
        if (State(name) is not { } state)
            return false;
        foreach (ClipState other in states)
        {
            if (other != state)
                other.Stop();
        }
        ForgetQueue();
        if (state.IsRunning)
            state.Weight = 1;
        else
            Begin(state, 1);
        return true;
    }

    /// <summary>
    /// Fades to a clip from the current pose. The clip restarts, even if it is already playing.
    /// <inheritdoc cref="Play(string)" path="/returns"/>
    /// </summary>
    public bool CrossFade(string name, float seconds = 0.3f)
    {
        if (State(name) is not { } state)
            return false;
        foreach (ClipState other in states)
        {
            if (other == state || !other.IsBlending)
                continue;
            if (wasShown)
                other.FadeTo(0, seconds);
            else
                other.Stop();
        }
        ForgetQueue();
        Begin(state, wasShown ? 0 : 1);
        state.FadeTo(1, seconds);
        return true;
    }

    /// <summary>
    /// Fades a clip to a weight without affecting the others; at 0 it stops. <inheritdoc cref="Play(string)" path="/returns"/>
    /// </summary>
    public bool Blend(string name, float weight = 1, float seconds = 0.3f)
    {
        if (State(name) is not { } state)
            return false;
        if (!state.IsRunning && weight > 0)
            Begin(state, 0);
        state.FadeTo(weight, seconds);
        return true;
    }

    /// <summary>
    /// Plays a clip once all playing clips have ended; loops never do. Until then it is queued, and counts as enabled.
    /// <inheritdoc cref="Play(string)" path="/returns"/>
    /// </summary>
    public bool Queue(string name)
    {
        if (State(name) is not { } state)
            return false;
        if (!state.IsQueued)
            queue.Add(state);
        state.IsQueued = true;
        return true;
    }

    /// <summary>Stops all clips. The current pose stays.</summary>
    public void StopAll()
    {
        foreach (ClipState state in states)
            state.Stop();
        ForgetQueue();
    }

    /// <summary>Applies the clips' current pose now, without waiting for the frame's animation step.</summary>
    public void Sample()
    {
        // It can still be played in its last frame, but searches already miss its bones.
        if (IsDestroyed)
            return;
        for (int i = states.Count - 1; i >= 0; i--)
            states[i].Subtract();
        SortByLayer();
        for (int i = 0; i < states.Count;)
            i = ShowLayer(i);
        foreach (ClipState state in states)
        {
            if (state is { IsRunning: true, Mode: MixMode.Additive })
                state.Add();
        }
    }

    protected internal override void OnEnabled()
    {
        models = null;
        if (PlaysOnEnable && !IsPlaying)
            Play();
    }

    protected internal override void OnDisabled() => wasShown = false;

    internal override void OnAnimate()
    {
        StartQueued();
        bool any = false;
        foreach (ClipState state in states)
        {
            if (!state.IsRunning)
                continue;
            state.Advance(Clock.Delta);
            any = true;
        }
        if (!any)
            return;
        wasShown = true;
        if (AnimatesOffscreen || IsWatched())
            Sample();
        foreach (ClipState state in states)
        {
            if (state is { IsRunning: true, HasEnded: true })
                state.Stop();
        }
    }

    private void Begin(ClipState state, float weight)
    {
        state.Begin(weight);
        // A newly active object must not render unposed, and this frame's animation step may be over.
        if (!wasShown)
            Sample();
    }

    private void ForgetQueue()
    {
        foreach (ClipState waiting in queue)
            waiting.IsQueued = false;
        queue.Clear();
    }

    private void StartQueued()
    {
        if (queue.Count == 0 || states.Exists(static state => state.IsBlending))
            return;
        ClipState next = queue[0];
        queue.RemoveAt(0);
        if (next.IsQueued)
            Begin(next, 1);
    }

    private void SortByLayer()
    {
        for (int i = 1; i < states.Count; i++)
        {
            ClipState state = states[i];
            int at = i;
            for (; at > 0 && states[at - 1].Layer > state.Layer; at--)
                states[at] = states[at - 1];
            states[at] = state;
        }
    }

    /// <summary>
    /// Blends the clips of one layer by weight. The remaining weight goes to lower layers, or to the existing pose.
    /// </summary>
    /// <returns>The index where the next layer begins.</returns>
    private int ShowLayer(int first)
    {
        float sum = 0;
        int end = first;
        for (; end < states.Count && states[end].Layer == states[first].Layer; end++)
            sum += states[end].BlendShare;
        float shown = MathF.Max(0, 1 - sum), whole = MathF.Max(1, sum);
        for (int i = first; i < end; i++)
        {
            if (states[i].BlendShare <= 0)
                continue;
            // Each clip is blended over the result so far, such that in the end each has its weight.
            float share = states[i].BlendShare / whole;
            shown += share;
            states[i].Apply(share / shown);
        }
        return end;
    }

    private bool IsWatched()
    {
        models ??= Owner.GetAll<SkinnedRenderer>(includeInactive: true);
        bool anyWorks = false;
        foreach (SkinnedRenderer model in models)
        {
            if (!model.IsActive)
                continue;
            if (model.IsVisible || model.AnimatesOffscreen)
                return true;
            anyWorks = true;
        }
        return !anyWorks;
    }
}
