/// <summary>Calls back once in its life: when the animator beside it first reaches the end of a state.</summary>
public class AnimColltroller : Component
{
    public FinishCallback? finishCallback;

    private StateAnimator? animator;
    private bool isFinished;

    public delegate void FinishCallback(SceneObject transform);

    public void SetFinishCallback(FinishCallback? callback) => finishCallback = callback;

    protected override void OnCreate()
    {
        animator = Get<StateAnimator>();
        if (animator is null)
            Log.Error("wrong in animController");
    }

    protected override void OnUpdate()
    {
        if (isFinished || animator is not { HasReachedEnd: true })
            return;
        isFinished = true;
        finishCallback?.Invoke(Owner);
    }

    protected override void OnDestroyed() => finishCallback = null;
}
