namespace Orvane;

/// <summary>An object of the battle that acts over time, through the behaviours of its container.</summary>
public class OrvEntity : IAstarPooledObject
{
    protected int mUID = -1;
    protected OrvAIer? mAIer;
    protected IOrvEntityMgr? mMgr;
    protected IOrvEntityData? mEData;

    public int UID => mUID;
    public IOrvEntityMgr? Mgr => mMgr;
    public IOrvEntityData? Data => mEData;

    public virtual OrvAIer AIer => mAIer ??= new OrvAIer();

    public virtual void InitEntity(int uid, IOrvEntityData data, IOrvEntityMgr mgr, object[] paras)
    {
        mUID = uid;
        mEData = data;
        mMgr = mgr;
        AIer.InitAI(this, mgr.GetSearcher());
        data.FillAIForAIer(AIer, paras);
    }

    public virtual void Destroy() => mAIer?.Destroy();

    public virtual bool isDestroy() => true;

    /// <summary>Managers number their entities by their index in the list.</summary>
    public virtual void UpdateUID(int uid) => mUID = uid;

    public virtual void Update(float _dt) => mAIer?.UpdateAI(_dt);

    public virtual void OnRelease()
    {
    }

    public virtual void OnEnterPool()
    {
        OnRelease();
        mUID = -1;
        mAIer = null;
        mMgr = null;
        mEData = null;
    }
}
