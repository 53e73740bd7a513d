namespace Orvane;

/// <summary>Something that a level does when its conditions are met, or one of these conditions.</summary>
public abstract class OrvEActionBase
{
    /// <summary>The kind, in event files.</summary>
    public long ActionID;

    protected OrvEventBase mEvent { get; private set; } = null!;
    protected OrvRoot Root => mEvent.Mgr.GetRoot();

    /// <summary>The event is made.</summary>
    public void BindEvent(OrvEventBase owner)
    {
        mEvent = owner;
        Awake();
    }

    /// <summary>Called before the battle's first tick: from now on units are seen to come.</summary>
    protected virtual void Awake()
    {
    }

    /// <summary>Called in the event's first update, when all other events are there.</summary>
    public virtual void Start()
    {
    }

    public abstract bool Execute(float _dt);

    /// <summary>The event has ended.</summary>
    public virtual void OnDisable()
    {
    }

    /// <summary>Waits for the first unit whose tag contains the string.</summary>
    private protected UnitWatch? Watch(string? tag)
    {
        if (tag is not null)
            return new UnitWatch(Root.UnitMgr, tag);
        mEvent.LogFault("the tag of the unit to watch is missing");
        return null;
    }
}
