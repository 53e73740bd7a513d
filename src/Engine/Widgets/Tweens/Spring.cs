namespace Engine;

/// <summary>Pulls its object to a position, fast at first; it runs while it is enabled.</summary>
public abstract class Spring : Component
{
    // In units: a smaller distance isn't noticeable.
    private const float Near = 0.2f;

    /// <summary>In the parent's space.</summary>
    public Vector3 Target;

    /// <summary>Higher ones are faster.</summary>
    public float Strength = 10;

    /// <summary>Raised when it has arrived.</summary>
    public List<UiEventHandler> Finished = [];

    public bool IsRunning => IsActive;

    /// <summary>Stops where it is, without raising an event.</summary>
    public void Stop() => Enabled = false;

    protected internal override void OnUpdate()
    {
        Vector3 left = Target - Owner.LocalPosition;
        bool isThere = left.Length < Near;
        Move(isThere ? left : left * (1 - MathF.Exp(-Strength * Clock.RealDelta)));
        if (!isThere)
            return;
        Enabled = false;
        UiEventHandler.Raise(Finished, Owner);
    }

    private protected abstract void Move(Vector3 by);

    private protected static T Begin<T>(SceneObject sceneObject, Vector3 target, float strength) where T : Spring, new()
    {
        T spring = sceneObject.Get<T>() ?? sceneObject.Add<T>();
        (spring.Target, spring.Strength, spring.Enabled) = (target, strength, true);
        spring.Finished.Clear();
        return spring;
    }
}
