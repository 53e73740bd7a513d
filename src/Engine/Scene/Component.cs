namespace Engine;

/// <summary>
/// A part of a scene object that gives it looks or behaviour. Override only the callbacks that are needed; one that
/// throws is logged and stops nothing else.
/// </summary>
public abstract class Component : LiveObject
{
    private bool enabled = true;
    private bool isEnding;
    private List<Routine>? routines;

    /// <summary>The object that this is a part of.</summary>
    public SceneObject Owner { get; internal set; } = null!;

    /// <summary>A component bears its object's name.</summary>
    public override string Name
    {
        get => Owner.Name;
        set => Owner.Name = value;
    }

    /// <summary>Its own switch; it works only while its object is active too.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            enabled = value;
            Refresh();
        }
    }

    /// <summary>Whether it works now: enabled, on an active object of the scene.</summary>
    public bool IsActive { get; private set; }

    internal bool IsCreated { get; private set; }
    internal bool IsStarted { get; private set; }

    /// <summary>Places in the lists of <see cref="SceneGraph"/>, kept here so that leaving one needs no search.</summary>
    internal CallbackSlots Slots;

    /// <summary>Once, within the call that makes or first activates the object; its saved fields are filled.</summary>
    protected internal virtual void OnCreate()
    {
    }

    /// <summary>Each time it begins to work.</summary>
    protected internal virtual void OnEnabled()
    {
    }

    /// <summary>Once, before its first frame.</summary>
    protected internal virtual void OnStart()
    {
    }

    /// <summary>In steps of equal length, as many as the frame needs.</summary>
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

    /// <summary>The camera on this object has put its part of the draw list together; what is drawn now comes last.</summary>
    protected internal virtual void OnRendered()
    {
    }

    /// <summary>The camera on this object has drawn: changes the picture on its way from source to target.</summary>
    protected internal virtual void OnPostProcess(RenderTarget source, RenderTarget target)
    {
    }

    /// <summary>Each time it ceases to work.</summary>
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

    /// <summary>The program ends.</summary>
    protected internal virtual void OnQuit()
    {
    }

    public T Add<T>() where T : Component, new() => Owner.Add<T>();

    /// <inheritdoc cref="SceneObject.Get{T}"/>
    public T? Get<T>() where T : class => Owner.Get<T>();

    /// <summary>
    /// Runs a method that yields: null waits for the next frame, a <see cref="Wait"/> for what it says. It begins at
    /// once, and ends with this component or when its object is switched off.
    /// </summary>
    public Routine StartRoutine(IEnumerator<Wait?> steps)
    {
        var routine = new Routine(steps);
        if (!Owner.ActiveInScene || isEnding)
        {
            Log.Warning($"{Owner.Path} is switched off and can't run {steps.GetType().Name}.");
            routine.Stop();
            return routine;
        }
        routines ??= [];
        routines.RemoveAll(static old => old.IsDone);
        routines.Add(routine);
        Game.Routines.Begin(routine);
        return routine;
    }

    /// <summary>Calls something now and then every so many seconds of game time, until the routine is stopped.</summary>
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

    /// <summary>Ends this component, not its object, with the frame.</summary>
    public override void Destroy() => Destroy(0);

    public void Destroy(float seconds) => Game.SceneGraph.DestroyLater(this, seconds);

    /// <summary>Ends this component within this call.</summary>
    public void DestroyNow()
    {
        if (Owner.RemoveComponent(this))
            End();
    }

    /// <summary>From now on it equals none, but works on until the frame's end.</summary>
    internal void MarkDestroyed() => IsDestroyed = true;

    /// <summary>Creates it if its object is active for the first time, and switches it on or off if that has changed.</summary>
    internal void Refresh()
    {
        // A class may switch itself off in its constructor, before it has an object.
        if (isEnding || Owner is null)
            return;
        bool active = Owner.ActiveInScene;
        if (active && !IsCreated)
        {
            IsCreated = true;
            Guard.Call(this, static c => c.OnCreate());
            // What it did may have changed everything.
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

    /// <summary>For the engine's own components, which are drawn, heard or hit: it begins to work.</summary>
    internal virtual void Register()
    {
    }

    /// <summary>It ceases to work.</summary>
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
        // Nothing that its last callbacks do brings it back.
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
