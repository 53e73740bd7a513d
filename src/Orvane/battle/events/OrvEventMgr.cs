namespace Orvane;

/// <summary>
/// Lets the level's events happen. They come before units and skills in a tick: what an event starts acts in the same one.
/// </summary>
public class OrvEventMgr : OrvEntity, IOrvRootRegister, IOrvEntityMgr
{
    private readonly OrvDefineEventAITypes mDefineTyps = new();
    private OrvRoot mRoot = null!;

    /// <summary>Null in a battle without events.</summary>
    public OrvEventDataset? Dataset => mEData as OrvEventDataset;

    /// <summary>What has been counted since the first access.</summary>
    public BattleEventSettings BESettings => field ??= new(this);

    public void Initialize(OrvRoot root) => mRoot = root;

    public void Start()
    {
        if (mRoot.EventDataset is not { } events)
            return;
        InitEntity(0, events, this, []);
        ActiveEvent4UID();
        AIer.ActiveAI();
    }

    public void Clear()
    {
        // The battle may end within an event: then no other comes after it.
        Destroy();
        mEData = null;
    }

    public bool EnableRootUpdate() => true;

    public void RUpdate(float _dt) => Update(_dt);

    public void RLateUpdate(float _dt)
    {
    }

    public void ClearMsg()
    {
    }

    public void Pause(float _dt)
    {
    }

    /// <summary>Switches on what the battle was started with.</summary>
    public void ActiveEvent4UID() => AddBuff(true);

    /// <summary>Switches the events that the battle was started with on or off. They are named by id, whatever the sign.</summary>
    public void AddBuff(bool on)
    {
        foreach (int id in mRoot.InitActiveEventUIDs ?? [])
        {
            long wanted = Math.Abs((long)id);
            if (wanted >= Dataset?.mSet.Count || AIer.GetAI((int)wanted) is not OrvEventBase found)
                continue;
            if (on)
                found.ActiveEvent();
            else
                found.InactiveEvent();
        }
    }

    public OrvRoot GetRoot() => mRoot;

    public IOrvAITypeSearcher? GetSearcher() => mDefineTyps;

    /// <summary>Always null: all events belong to the manager itself.</summary>
    public OrvEntity? CreateEntity(int en_id, object[] paras) => null;

    public int GetValidUID() => -1;
}
