namespace Engine;

/// <summary>Pulls its object to a place, fast at first; it runs while it is enabled.</summary>
public abstract class Spring : Component
{
    // In units: nobody sees less.
    private const float Near = 0.2f;

    /// <summary>In the space of the object above.</summary>
    public Vector3 Target;

    /// <summary>Higher ones are faster.</summary>
    public float Strength = 10;

    /// <summary>Told when it has arrived.</summary>
    public List<Notice> Finished = [];

    public bool IsRunning => IsOn;

    /// <summary>Ends where it is, without a notice.</summary>
    public void Stop() => Enabled = false;

    protected internal override void OnUpdate()
    {
        Vector3 left = Target - Owner.LocalPosition;
        bool isThere = left.Length < Near;
        Move(isThere ? left : left * (1 - MathF.Exp(-Strength * Clock.RealDelta)));
        if (!isThere)
            return;
        Enabled = false;
        Notice.Call(Finished, Owner);
    }

    private protected abstract void Move(Vector3 by);

    private protected static T Begin<T>(SceneObject thing, Vector3 target, float strength) where T : Spring, new()
    {
        T spring = thing.Get<T>() ?? thing.Add<T>();
        (spring.Target, spring.Strength, spring.Enabled) = (target, strength, true);
        spring.Finished.Clear();
        return spring;
    }
}
