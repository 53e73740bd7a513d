using static System.FormattableString;

namespace Orvane;

/// <summary>
/// The behaviours of an entity. While the container is enabled, additions and removals wait for the end of the next pass, so a
/// pass never meets a changed list.
/// </summary>
public class OrvAIer : IAstarPooledObject
{
    private readonly List<OrvAI> mAIInstances = [];
    private readonly List<int> mAIIDs = [];
    private readonly List<OrvAI> mTempNewAIInstances = [];
    private bool mIsAIListDirty;
    private bool mIsAIUpdating;
    private bool mIsValid;
    private OrvEntity? mEntity;
    private IOrvAITypeSearcher? mSearcher;

    public IReadOnlyList<OrvAI> AIList => mAIInstances;
    public OrvEntity? Entity => mEntity;
    public bool IsAIUpdating => mIsAIUpdating;

    /// <summary>Whether the last pass met an enabled behaviour.</summary>
    public bool IsValid => mIsValid;

    /// <summary>Resets it for an entity; earlier behaviours are dropped, not destroyed.</summary>
    public void InitAI(OrvEntity entity, IOrvAITypeSearcher? searcher)
    {
        mAIInstances.Clear();
        mAIIDs.Clear();
        mTempNewAIInstances.Clear();
        mIsAIListDirty = false;
        mIsAIUpdating = false;
        mIsValid = false;
        mEntity = entity;
        mSearcher = searcher;
    }

    public void AddAI(OrvAI? ai)
    {
        if (ai is null)
            return;
        if (mIsAIUpdating)
        {
            mTempNewAIInstances.Add(ai);
            mIsAIListDirty = true;
            return;
        }
        Append(ai);
    }

    /// <summary>A container that is enabled destroys the behaviour at once and drops it after the pass.</summary>
    public void RemoveAI(OrvAI? ai)
    {
        if (ai is null)
            return;
        if (mIsAIUpdating)
        {
            ai.Destroy();
            mIsAIListDirty = true;
            return;
        }
        int index = mAIInstances.IndexOf(ai);
        if (index >= 0)
            RemoveAt(index);
    }

    public OrvAI? GetAI(int ai_id)
    {
        int index = mAIIDs.IndexOf(ai_id);
        return index < 0 ? null : mAIInstances[index];
    }

    /// <summary>Makes a behaviour without adding it.</summary>
    public OrvAI CreateAI(OrvAIFactory AIType, OrvAIBase? data) => AIType(this, data);

    /// <inheritdoc cref="CreateAI(OrvAIFactory, OrvAIBase)"/>
    public OrvAI? CreateAI(int ai_id, IOrvAITableData? table) =>
        table?.GetAIData(ai_id) is { } data ? CreateNewAI(unchecked((int)data.TypeID), data) : null;

    /// <summary>Drops destroyed behaviours and takes in those that waited.</summary>
    public void HandlerDirtyAIList()
    {
        mIsAIListDirty = false;
        for (int i = mAIInstances.Count - 1; i >= 0; i--)
        {
            if (mAIInstances[i].Destroyed)
                RemoveAt(i);
        }
        foreach (OrvAI ai in mTempNewAIInstances)
        {
            if (!ai.Destroyed)
                Append(ai);
        }
        mTempNewAIInstances.Clear();
    }

    public void UpdateAI(float _dt)
    {
        if (!mIsAIUpdating)
            return;
        mIsValid = false;
        // A behaviour may destroy its own container: then the pass has nothing left.
        for (int i = 0, count = mAIInstances.Count; i < count && i < mAIInstances.Count; i++)
        {
            OrvAI ai = mAIInstances[i];
            if (!ai.Enabled)
                continue;
            mIsValid = true;
            ai.Update(_dt);
        }
        if (mIsAIListDirty)
            HandlerDirtyAIList();
    }

    public void ActiveAI() => mIsAIUpdating = true;

    public void InactiveAI()
    {
        if (!mIsAIUpdating)
            return;
        mIsAIUpdating = false;
        mIsValid = false;
    }

    public void Destroy()
    {
        // A behaviour's end may reach back here, so the lists are walked by index.
        for (int i = 0; i < mAIInstances.Count; i++)
            mAIInstances[i].Destroy();
        mAIInstances.Clear();
        mAIIDs.Clear();
        for (int i = 0; i < mTempNewAIInstances.Count; i++)
            mTempNewAIInstances[i].Destroy();
        mTempNewAIInstances.Clear();
        mIsAIUpdating = false;
    }

    public virtual void OnEnterPool()
    {
        mAIInstances.Clear();
        mAIIDs.Clear();
        mTempNewAIInstances.Clear();
        mIsAIListDirty = false;
        mEntity = null;
        mSearcher = null;
    }

    private OrvAI? CreateNewAI(int data_type_id, OrvAIBase data)
    {
        if (mSearcher is null)
            return null;
        if (mSearcher.GetTypeFromEnum(data_type_id) is { } make)
            return CreateAI(make, data);
        DebugUtils.LogError(Invariant($" Err AI Type ID{data_type_id}"));
        return null;
    }

    private void Append(OrvAI ai)
    {
        ai._SetUID(mAIIDs.Count);
        mAIInstances.Add(ai);
        mAIIDs.Add(ai.ID);
    }

    private void RemoveAt(int index)
    {
        mAIInstances.RemoveAt(index);
        mAIIDs.RemoveAt(index);
    }
}
