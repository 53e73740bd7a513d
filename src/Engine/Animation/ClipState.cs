namespace Engine;

/// <summary>The playback state of one clip of a <see cref="ClipPlayer"/>. Code may change all of it at any time.</summary>
public sealed class ClipState
{
    private readonly SceneObject root;
    private ClipTarget[]? targets;
    private Vector4[]? basePose;
    private float time, weightSpeed;
    private float? weightGoal;
    private bool isRunning, isAdded, timeIsFresh;

    internal ClipState(string name, Clip clip, SceneObject root) => (Name, Clip, Wrap, this.root) = (name, clip, clip.Wrap, root);

    public string Name { get; }
    public Clip Clip { get; }

    /// <summary>In seconds.</summary>
    public float Length => Clip.Length;

    /// <summary>Whether it is playing or queued; false as soon as a clip that plays once has ended.</summary>
    public bool Enabled
    {
        get => isRunning || IsQueued;
        set
        {
            isRunning = timeIsFresh = value;
            IsQueued = false;
        }
    }

    /// <summary>
    /// Seconds since its start; keeps growing in a loop. A time that is set applies unchanged in this frame, and a clip that is
    /// then played starts there.
    /// </summary>
    public float Time
    {
        get => time;
        set
        {
            time = value;
            timeIsFresh = true;
        }
    }

    /// <summary>The time as a fraction of the length: above 1 in a loop's later cycles.</summary>
    public float NormalizedTime
    {
        get => Length > 0 ? time / Length : 0;
        set => Time = value * Length;
    }

    /// <summary>1 is normal speed; 0 leaves the time to the caller, and a negative speed plays backwards.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>The blend weight, from 0 to 1. Setting it cancels a fade.</summary>
    public float Weight
    {
        get;
        set
        {
            field = value;
            weightGoal = null;
        }
    } = 1;

    /// <summary>Clips on higher layers override lower ones in proportion to their weight.</summary>
    public int Layer { get; set; }

    public MixMode Mode { get; set; }

    public ClipWrap Wrap { get; set; }

    internal bool IsQueued { get; set; }

    internal bool IsRunning => isRunning;

    /// <summary>Whether it is playing and takes a share of the blended pose.</summary>
    internal bool IsBlending => isRunning && Mode == MixMode.Blend;

    internal float BlendShare => IsBlending ? Weight : 0;

    /// <summary>It has reached its end, and its last pose can be applied.</summary>
    internal bool HasEnded => Wrap == ClipWrap.Once && (Speed < 0 ? time <= 0 : time >= Length) || weightGoal <= 0 && Weight <= 0;

    private float ShownTime
    {
        get
        {
            if (Wrap is ClipWrap.Once or ClipWrap.Hold || Length <= 0)
                return time;
            float round = MathF.Floor(time / Length), rest = time - round * Length;
            return Wrap == ClipWrap.PingPong && round % 2 != 0 ? Length - rest : rest;
        }
    }

    /// <summary>Restarts, or starts at a time that was set since it last advanced.</summary>
    internal void Begin(float weight)
    {
        if (!timeIsFresh)
            time = 0;
        Enabled = true;
        Weight = weight;
    }

    internal void Stop()
    {
        isRunning = timeIsFresh = false;
        time = 0;
        Weight = 1;
    }

    /// <summary>Fades its weight to a target; at 0 the clip stops.</summary>
    internal void FadeTo(float weight, float seconds)
    {
        weightGoal = weight;
        weightSpeed = seconds > 0 ? MathF.Abs(weight - Weight) / seconds : float.PositiveInfinity;
    }

    internal void Advance(float seconds)
    {
        if (!timeIsFresh)
            time += seconds * Speed;
        timeIsFresh = false;
        if (weightGoal is not { } goal)
            return;
        float remaining = goal - Weight, step = weightSpeed * seconds;
        Weight = MathF.Abs(remaining) <= step ? goal : Weight + MathF.CopySign(step, remaining);
        weightGoal = goal > 0 && Weight == goal ? null : goal;
    }

    /// <summary>Interpolates every target from its current value towards the clip's.</summary>
    internal void Apply(float t)
    {
        ClipTarget[] targets = FindTargets();
        Clip.Find(ShownTime, out ReadOnlySpan<Vector4> before, out ReadOnlySpan<Vector4> after, out float between);
        for (int i = 0; i < targets.Length; i++)
        {
            if (targets[i].IsFound)
                targets[i].Approach(before[i] + (after[i] - before[i]) * between, t);
        }
    }

    /// <summary>Adds its motion to the current pose, which is saved for <see cref="Subtract"/>.</summary>
    internal void Add()
    {
        Bind();
        ClipTarget[] targets = FindTargets();
        isAdded = true;
        Clip.Find(ShownTime, out ReadOnlySpan<Vector4> before, out ReadOnlySpan<Vector4> after, out float between);
        for (int i = 0; i < targets.Length; i++)
        {
            if (!targets[i].IsFound)
                continue;
            basePose![i] = targets[i].Value;
            targets[i].Add(Clip.Samples[i], before[i] + (after[i] - before[i]) * between, Weight);
        }
    }

    /// <summary>Undoes what it added in the last frame: it must not accumulate.</summary>
    internal void Subtract()
    {
        if (!isAdded)
            return;
        isAdded = false;
        for (int i = 0; i < targets!.Length; i++)
        {
            if (targets[i].IsFound)
                targets[i].Value = basePose![i];
        }
    }

    /// <summary>Finds what the clip animates, which otherwise happens when it is first shown.</summary>
    internal void Bind() => basePose ??= new Vector4[FindTargets().Length];

    private ClipTarget[] FindTargets()
    {
        if (targets is not null)
            return targets;
        ReadOnlySpan<ClipTrack> tracks = Clip.Tracks;
        targets = new ClipTarget[tracks.Length];
        for (int i = 0; i < targets.Length; i++)
            targets[i] = new(root, tracks[i]);
        if (!Array.Exists(targets, static target => target.IsFound))
            Log.Warning($"The clip {Clip.Name} animates nothing under {root.Path}: it looks for {$"{tracks[0].Path} {tracks[0].Member}".Trim()}.");
        return targets;
    }
}
