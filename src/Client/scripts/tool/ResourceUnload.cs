/// <summary>
/// Frees unused assets in the background. It lives in the scene "Main"; leaving a level starts it, and loading one waits until it
/// is done.
/// </summary>
public class ResourceUnload : Component
{
    /// <summary>Lets the last objects of the level go first.</summary>
    private const float SecondsBefore = 0.1f;

    private State state;

    /// <summary>The live one, or null.</summary>
    public static ResourceUnload? instance { get; private set; }

    public bool IsDone() => state == State.Done;

    public void ReleaseUnusedResource()
    {
        if (state == State.Progress)
            return;
        state = State.Progress;
        StartRoutine(Release());
    }

    protected override void OnCreate() => instance = this;

    /// <summary>Its routines have stopped: nothing must wait for them.</summary>
    protected override void OnDisabled() => state = State.Done;

    protected override void OnDestroyed()
    {
        if (ReferenceEquals(instance, this))
            instance = null;
    }

    private IEnumerator<Wait?> Release()
    {
        yield return Wait.Seconds(SecondsBefore);
        yield return Game.Content.UnloadUnused();
        state = State.Done;
    }

    public enum State
    {
        Done,
        Progress,
    }
}
