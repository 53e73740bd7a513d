namespace Engine;

/// <summary>
/// Attached to a scene object to give it appearance or behaviour. Override only the callbacks that are needed; an exception in
/// one is logged and stops nothing else.
/// </summary>
public abstract class Component : LiveObject
{
    private bool enabled = true;
    private bool isEnding;
    private List<Routine>? routines;

    /// <summary>The object that it is attached to.</summary>
    public SceneObject Owner { get; internal set; } = null!;

    /// <summary>The name of its object.</summary>
    public override string Name
    {
        get => Owner.Name;
        set => Owner.Name = value;
    }

    /// <summary>Its own flag; it is active only while its object is active too.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            enabled = value;
            Refresh();
        }
    }

    /// <summary>Whether it is enabled and on an active object in the scene.</summary>
    public bool IsActive { get; private set; }

    internal bool IsCreated { get; private set; }
    internal bool IsStarted { get; private set; }

    /// <summary>Its indices in the lists of <see cref="SceneGraph"/>, kept here so that removal needs no search.</summary>
    internal CallbackSlots Slots;

    /// <summary>Once, within the call that creates or first activates the object; its serialized fields are filled.</summary>
    protected internal virtual void OnCreate()
    {
    }

    /// <summary>Each time it becomes active.</summary>
    protected internal virtual void OnEnabled()
    {
    }

    /// <summary>Once, before its first frame.</summary>
    protected internal virtual void OnStart()
    {
    }

    /// <summary>At a fixed time step, as often as the frame needs.</summary>
    protected internal virtual void OnFixedUpdate()
    {
    }

    protected internal virtual void OnUpdate()
    {
    }

    /// <summary>After every update, routine, tween and clip of this frame.</summary>
    protected internal virtual void OnLateUpdate()
    {
    }

    /// <summary>The object's renderer has come into some camera's view.</summary>
    protected internal virtual void OnVisible()
    {
    }

    /// <summary>The object's renderer has left every camera's view.</summary>
    protected internal virtual void OnInvisible()
    {
    }

    /// <summary>The camera on this object has added its commands to the draw list; what is drawn now comes last.</summary>
    protected internal virtual void OnRendered()
    {
    }

    /// <summary>The camera on this object has rendered: post-processes the image from source to target.</summary>
    protected internal virtual void OnPostProcess(RenderTarget source, RenderTarget target)
    {
    }

    /// <summary>Each time it becomes inactive.</summary>
    protected internal virtual void OnDisabled()
    {
    }

    /// <summary>Once, at the end; only for components that were created.</summary>
    protected internal virtual void OnDestroyed()
    {
    }

    /// <summary>The program goes to the background, or comes back.</summary>
    protected internal virtual void OnPause(bool paused)
    {
    }

    protected internal virtual void OnFocus(bool focused)
    {
    }

    /// <summary>The program is about to exit.</summary>
    protected internal virtual void OnQuit()
    {
    }

    public T Add<T>() where T : Component, new() => Owner.Add<T>();

    /// <inheritdoc cref="SceneObject.Get{T}"/>
    public T? Get<T>() where T : class => Owner.Get<T>();

    /// <summary>
    /// Starts a coroutine: yielding null waits for the next frame, yielding a <see cref="Wait"/> until that is done. It starts at
    /// once, and stops when this component is destroyed or its object deactivated.
    /// </summary>
    public Routine StartRoutine(IEnumerator<Wait?> steps)
    {
        var routine = new Routine(steps);
        if (!Owner.ActiveInScene || isEnding)
        {
            Log.Warning($"{Owner.Path} is inactive and can't run {steps.GetType().Name}.");
            routine.Stop();
            return routine;
        }
        routines ??= [];
        routines.RemoveAll(static old => old.IsDone);
        routines.Add(routine);
        Game.Routines.Begin(routine);
        return routine;
    }

    /// <summary>Calls an action now and then at an interval of game time, until the routine is stopped.</summary>
    public Routine RunEvery(float seconds, Action call)
    {
        return StartRoutine(Repeat());

        IEnumerator<Wait?> Repeat()
        {
            while (true)
            {
                Guard.Call(call, static call => call());
                yield return Wait.Seconds(seconds);
            }
        }
    }

    public void StopRoutines()
    {
        if (routines is null)
            return;
        foreach (Routine routine in routines.ToArray())
            routine.Stop();
        routines.Clear();
    }

    /// <summary>Destroys this component, not its object, at the end of the frame.</summary>
    public override void Destroy() => Destroy(0);

    public void Destroy(float seconds) => Game.SceneGraph.DestroyLater(this, seconds);

    /// <summary>Destroys this component immediately.</summary>
    public void DestroyNow()
    {
        if (Owner.RemoveComponent(this))
            End();
    }

    /// <summary>From now on it equals null, but stays active until the end of the frame.</summary>
    internal void MarkDestroyed() => IsDestroyed = true;

    /// <summary>
    /// Creates it if its object is active for the first time, and activates or deactivates it if that has changed.
    /// </summary>
    internal void Refresh()
    {
        // A class may disable itself in its constructor, before it has an object.
        if (isEnding || Owner is null)
            return;
        bool active = Owner.ActiveInScene;
        if (active && !IsCreated)
        {
            IsCreated = true;
            Guard.Call(this, static c => c.OnCreate());
            // The callback may have changed anything.
            active = Owner.ActiveInScene;
        }
        if (!IsCreated || IsActive == (active && enabled))
            return;
        IsActive = !IsActive;
        if (IsActive)
        {
            Game.SceneGraph.Register(this);
            Guard.Call(this, static c => c.OnEnabled());
        }
        else
        {
            Game.SceneGraph.Unregister(this);
            Guard.Call(this, static c => c.OnDisabled());
        }
    }

    /// <summary>For the engine's own components: after updates and routines, before late updates.</summary>
    internal virtual void OnAnimate()
    {
    }

    /// <summary>For the engine's own renderers, sound sources and colliders: it becomes active.</summary>
    internal virtual void Register()
    {
    }

    /// <summary>It becomes inactive.</summary>
    internal virtual void Unregister()
    {
    }

    internal void Start()
    {
        IsStarted = true;
        Guard.Call(this, static c => c.OnStart());
    }

    internal void End()
    {
        // Its last callbacks can't reactivate it.
        isEnding = true;
        IsDestroyed = true;
        StopRoutines();
        if (IsActive)
        {
            IsActive = false;
            Game.SceneGraph.Unregister(this);
            Guard.Call(this, static c => c.OnDisabled());
        }
        if (IsCreated)
        {
            IsCreated = false;
            Guard.Call(this, static c => c.OnDestroyed());
        }
        IsDisposed = true;
    }
}
