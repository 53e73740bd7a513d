namespace Orvane;

/// <summary>One behaviour of an entity.</summary>
public class OrvAI : IAstarPooledObject
{
    protected int mUID = -1;
    protected int mID = -1;
    protected bool mEnabled;
    protected bool mDestroyed;
    protected OrvAIBase? mAIData;
    protected OrvAIer? mAIer;

    public OrvAI()
    {
    }

    /// <summary>
    /// Enables the behaviour at once: <see cref="OnEnable"/> of a derived class runs before that class's own constructor
    /// body, when only its field initialisers have run.
    /// </summary>
    public OrvAI(OrvAIer _aier, OrvAIBase? data) => InitAI(_aier, data);

    /// <summary>The index in the container when it was added.</summary>
    public int UID => mUID;

    /// <summary>The id of the data row; 0 without a row.</summary>
    public int ID => mID;

    public bool Enabled => mEnabled;
    public bool Destroyed => mDestroyed;

    public void InitAI(OrvAIer _aier, OrvAIBase? data)
    {
        mAIer = _aier;
        mAIData = data;
        mDestroyed = false;
        mID = unchecked((int)(data?.id ?? 0));
        Enable();
    }

    public void Enable()
    {
        if (mEnabled)
            return;
        mEnabled = true;
        OnEnable();
    }

    public void Disable()
    {
        if (!mEnabled)
            return;
        mEnabled = false;
        OnDisable();
    }

    /// <summary>Ends the behaviour for good, without <see cref="OnDisable"/>.</summary>
    public void Destroy()
    {
        if (mDestroyed)
            return;
        mEnabled = false;
        mDestroyed = true;
        OnDestroy();
        OnRelease();
    }

    public void _SetUID(int id) => mUID = id;

    public virtual void Update(float _dt)
    {
    }

    public virtual void OnEnable()
    {
    }

    public virtual void OnDisable()
    {
    }

    public virtual void OnDestroy()
    {
    }

    public virtual void OnEnterPool()
    {
        mEnabled = false;
        mDestroyed = false;
        mUID = -1;
        mID = -1;
        mAIData = null;
        mAIer = null;
    }

    public virtual void OnRelease()
    {
    }
}
