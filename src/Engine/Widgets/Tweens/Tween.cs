namespace Engine;

/// <summary>
/// Animates a property of its object between two values. It runs while it is enabled, and disables itself at the end. The UI
/// animates in real time, whatever the game's time scale.
/// </summary>
public abstract class Tween : Component
{
    public float Duration = 0.3f;

    /// <summary>Seconds before it begins.</summary>
    public float Delay;

    public TweenRepeat Repeat;

    public Easing Easing = Easing.EaseInOut;

    /// <summary>A custom easing curve from 0 to 1, instead of <see cref="Easing"/>.</summary>
    public Curve? Curve;

    /// <summary>Follows the game's time scale.</summary>
    public bool UsesScaledTime;

    /// <summary>Raised when it has arrived, at either end.</summary>
    public List<UiEventHandler> Finished = [];

    private bool isBackwards, isPrepared;
    private float waited;

    /// <summary>From 0 to 1; keeps growing in repeating tweens.</summary>
    public float Progress { get; private set; }

    /// <summary>Stops all tweens of an object where they are.</summary>
    public static void StopAll(SceneObject sceneObject)
    {
        for (int i = 0; i < sceneObject.Components.Count; i++)
        {
            if (sceneObject.Components[i] is Tween tween)
                tween.Enabled = false;
        }
    }

    public void PlayForward() => Play(isForward: true);

    public void PlayReverse() => Play(isForward: false);

    /// <summary>Goes on from where it is, to the end or back to the start.</summary>
    public void Play(bool isForward)
    {
        isBackwards = !isForward;
        waited = 0;
        Prepare();
        Enabled = true;
    }

    /// <summary>Reverses direction; from either end, it goes to the other.</summary>
    public void Toggle() => Play(IsActive ? isBackwards : Progress <= 0);

    /// <summary>Plays from the start.</summary>
    public void Restart()
    {
        Progress = 0;
        Apply();
        Play(isForward: true);
    }

    /// <summary>Jumps to a progress between start and end.</summary>
    public void GoTo(float progress)
    {
        Progress = progress;
        Apply();
    }

    protected internal override void OnUpdate()
    {
        float passed = UsesScaledTime ? Clock.Delta : Clock.RealDelta;
        if (waited < Delay)
        {
            waited += passed;
            if (waited < Delay)
                return;
            passed = waited - Delay;
        }
        Prepare();
        float step = Duration > 0 ? passed / Duration : 1;
        Progress += isBackwards ? -step : step;
        bool isOver = Repeat == TweenRepeat.Never && (isBackwards ? Progress <= 0 : Progress >= 1);
        if (Repeat == TweenRepeat.Never)
            Progress = Math.Clamp(Progress, 0, 1);
        Apply();
        if (!isOver)
            return;
        Enabled = false;
        UiEventHandler.Raise(Finished, Owner);
    }

    /// <summary>Applies the value at an interpolation factor; elastic easing may go beyond 0 and 1.</summary>
    protected abstract void Apply(float t);

    /// <summary>Before the first step: finds its target.</summary>
    private protected virtual void OnPrepare()
    {
    }

    private void Prepare()
    {
        if (isPrepared)
            return;
        isPrepared = true;
        OnPrepare();
    }

    private void Apply()
    {
        Prepare();
        float at = Progress;
        if (Repeat == TweenRepeat.Loop)
            at -= MathF.Floor(at);
        else if (Repeat == TweenRepeat.PingPong)
            at = 1 - MathF.Abs(1 - (at - MathF.Floor(at / 2) * 2));
        Apply(Curve is not null ? Curve.Evaluate(at) : Easing.At(at));
    }
}
