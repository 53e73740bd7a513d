namespace Orvane;

/// <summary>Gives units what decides for them. Each unit then runs its own; the manager keeps no list.</summary>
public class OrvULogicMgr : OrvManager, IOrvEntityMgr
{
    private readonly OrvDefineLogicAITypes mDefineTyps = new();
    private int mUIDCount;

    private OrvTableData<OrvLogicData>? LogicDatas => field ??= mRoot.TableMgr.GetTable<OrvLogicData>();

    public override bool EnableRootUpdate() => false;

    public IOrvAITypeSearcher GetSearcher() => mDefineTyps;

    /// <summary>What a row of behaviours makes of a unit, the first parameter.</summary>
    public OrvEntity CreateEntity(int en_id, object[] paras)
    {
        var logic = new OrvULogic();
        // Behaviours reach for the unit as soon as they are made.
        logic.SetBindUnit((OrvUnit)paras[0]);
        OrvLogicData? row = LogicDatas?.GetData(en_id);
        if (row is null)
            DebugUtils.LogError($"tAIParamCfg has no row {en_id}: the unit does nothing");
        logic.InitEntity(GetValidUID(), row ?? OrvLogicData.Nothing, this, []);
        return logic;
    }

    public int GetValidUID() => mUIDCount++;

    public OrvRoot GetRoot() => mRoot;
}
