namespace Qorlith;

/// <summary>Moves an object through the world for the scripts, at an even pace, and tells them when it has arrived.</summary>
public class PreViewAnimation : Component
{
    private static PreViewAnimation? instance;

    public delegate void MoveComplete();

    public static PreViewAnimation? Instance => instance == null ? null : instance;

    public void MoveTo(SceneObject go, Vector3 to, float delay, float time, MoveComplete? moveComplete)
    {
        PreviewTween tween = go.Get<PreviewTween>() ?? go.Add<PreviewTween>();
        (tween.Easing, tween.UsesScaledTime, tween.Delay) = (Easing.Linear, true, delay);
        // A move that this one replaces never arrives.
        tween.Finished.Clear();
        UiEventHandler.Add(tween.Finished, () => AnimationEnd(moveComplete), once: true);
        tween.Begin(time, to);
    }

    public void AnimationEnd(MoveComplete? mc) => mc?.Invoke();

    protected override void OnCreate() => instance = this;

    /// <summary>Apart from the tweens that the object has of its own, whose repeat and curve aren't for this.</summary>
    private sealed class PreviewTween : VectorTween
    {
        public override Vector3 Value
        {
            get => Owner.Position;
            set => Owner.Position = value;
        }
    }
}
