/// <summary>Plays the clips of the <see cref="ClipPlayer"/> beside it in real time, so that screens move while the game is paused.</summary>
public class TimescaleIndependentAnimation : Component
{
    /// <summary>A long frame must not skip a short clip.</summary>
    public const float MAX_STEP_TIME = 0.1f;

    public EventHandler? onStop, onBegin, onFinish, onLoop;

    private float _accumulatedTime;
    private bool _animationStart, _animationEnd;

    public delegate void EventHandler(TimescaleIndependentAnimation animation);

    public bool isPlaying { get; private set; }
    public ClipState? currentState { get; private set; }
    public string? currentClip => currentState?.Name;

    /// <summary>Plays the default clip, if there is one.</summary>
    public void Play()
    {
        if (Get<ClipPlayer>() is { Default.Length: > 0 } player)
            Play(player.Default);
    }

    /// <summary>A clip that was paused on its way goes on.</summary>
    public void Play(string state)
    {
        if (currentState is { } current && _accumulatedTime > 0)
        {
            if (current.Name != state)
            {
                Stop();
            }
            else if (current.NormalizedTime > 0)
            {
                isPlaying = true;
                return;
            }
        }
        if (Select(state) is not { } clip)
            return;
        (clip.Wrap, clip.NormalizedTime, clip.Speed) = (clip.Clip.Wrap, 0, 0);
        _accumulatedTime = 0;
        OnAnimationBegin();
        (isPlaying, _animationStart, _animationEnd) = (true, true, false);
    }

    public void Stop()
    {
        if (currentState is not { } clip)
            return;
        (clip.Enabled, clip.Weight, clip.Layer, clip.NormalizedTime) = (false, 0, 0, 0);
        (_accumulatedTime, isPlaying) = (0, false);
        OnAnimationStop();
    }

    public void Replay()
    {
        Stop();
        Play();
    }

    public void Replay(string state)
    {
        Stop();
        Play(state);
    }

    /// <summary>The pose stays.</summary>
    public void Pause() => isPlaying = false;

    /// <summary>Shows a clip at one moment, without playing it.</summary>
    public void ManuallySetNormalizedTime(string animState, float normalizedTime)
    {
        if (Select(animState) is { } clip)
            (clip.Wrap, clip.NormalizedTime, clip.Speed) = (ClipWrap.Once, normalizedTime, 0);
    }

    internal void ManualTrack(bool b) => isPlaying = b;

    protected override void OnUpdate()
    {
        if (isPlaying)
            UpdateAnimation();
    }

    protected virtual void UpdateAnimation()
    {
        if (currentState is not { } clip)
            return;
        if (_animationEnd)
        {
            (clip.Enabled, isPlaying, _accumulatedTime) = (false, false, 0);
            OnAnimationComplete();
            return;
        }
        clip.Enabled = true;
        if (!_animationStart)
            _accumulatedTime += MathF.Min(GameTime.realDeltaTime, MAX_STEP_TIME);
        _animationStart = false;
        bool isPastEnd = _accumulatedTime >= clip.Length, repeats = clip.Wrap is ClipWrap.Loop or ClipWrap.PingPong;
        _animationEnd = isPastEnd && !repeats;
        clip.Time = _animationEnd ? clip.Length : _accumulatedTime;
        if (isPastEnd && repeats)
            OnLoop();
    }

    protected virtual void OnAnimationBegin() => onBegin?.Invoke(this);

    protected virtual void OnAnimationStop() => onStop?.Invoke(this);

    protected virtual void OnAnimationComplete() => onFinish?.Invoke(this);

    protected virtual void OnLoop() => onLoop?.Invoke(this);

    /// <summary>Makes a clip the current one, above whatever the player shows by itself.</summary>
    private ClipState? Select(string name)
    {
        currentState?.Enabled = false;
        currentState = Get<ClipPlayer>()?.State(name);
        if (currentState is { } clip)
            (clip.Enabled, clip.Weight, clip.Layer, clip.Mode) = (true, 1, 1, MixMode.Blend);
        return currentState;
    }
}
