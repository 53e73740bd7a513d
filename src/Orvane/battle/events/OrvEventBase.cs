namespace Orvane;

/// <summary>
/// Something that happens in a level. A disabled event keeps its state and goes on from there. It is enabled
/// or disabled by its file, by what the battle starts with, by other events and by itself.
/// </summary>
/// <remarks>
/// The constructor calls <see cref="OnAwake"/>, when only the field initialisers of a derived class have run. Other events
/// may not be there yet.
/// </remarks>
public abstract class OrvEventBase : OrvAI
{
    private bool mIsDone;
    private bool mIsValid;
    private bool mStart;

    protected OrvEventBase(OrvAIer aier, OrvAIBase? data) : base(aier, data)
    {
        if (NodeData.Enabled)
            ActiveEvent();
        else
            InactiveEvent();
        OnAwake();
    }

    /// <summary>The event has ended, which is more than being disabled.</summary>
    public bool IsDone => mIsDone;

    public bool IsValid => mIsValid;
    public OrvEData NodeData => (OrvEData)mAIData!;
    public string Name => NodeData.Name;
    public OrvEventMgr Mgr => (OrvEventMgr)mAIer!.Entity!;

    /// <summary>It has had its first update.</summary>
    protected bool HasStarted => mStart;

    protected OrvRoot Root => Mgr.GetRoot();

    public override void Update(float _dt)
    {
        if (Start())
            OnUpdateEvent(_dt);
    }

    /// <summary>Starts the event the first time. Whether it is to be updated.</summary>
    public bool Start()
    {
        if (mStart)
            return mIsValid;
        OnStart();
        mStart = true;
        return true;
    }

    public virtual void ActiveEvent() => mIsValid = mEnabled = true;

    public virtual void InactiveEvent() => mIsValid = mEnabled = false;

    public override void OnDisable() => mIsDone = true;

    protected virtual void OnAwake()
    {
    }

    /// <summary>Called once, in the event's first update.</summary>
    protected virtual void OnStart()
    {
    }

    /// <summary>Called in every tick while the event is enabled.</summary>
    protected virtual void OnUpdateEvent(float _dt)
    {
    }

    /// <summary>Shows the player a hint; an empty string shows nothing.</summary>
    protected internal void SendHint(string? text)
    {
        if (!string.IsNullOrEmpty(text))
            Root.Orv2Qor.Collect(new OrvLevelHintMsg { mCommand = { battleHint = text } });
    }

    /// <summary>The level asks for what there isn't; the battle goes on without.</summary>
    protected internal void LogFault(string fault) => DebugUtils.LogError($"Level event {ID} {Name}: {fault}");
}

/// <inheritdoc/>
public abstract class OrvEventBase<TData>(OrvAIer aier, OrvAIBase? data) : OrvEventBase(aier, data) where TData : OrvEData
{
    protected TData Data => (TData)mAIData!;
}
