using Engine;

namespace Orvane;

/// <summary>Counts, for scripts, the units that have gone.</summary>
public class BattleEventSettings
{
    /// <summary>Called after each unit that has gone.</summary>
    public Action<BattleEventSettings>? OnEventCheck;

    private readonly OrvEventMgr eventMgr;
    private readonly Dictionary<string, int> mBattleInfo = [];

    public BattleEventSettings(OrvEventMgr mgr)
    {
        eventMgr = mgr;
        OrvUnitMgr.DeleteHandle += OnUnitDelete;
    }

    /// <summary>How many units with each tag have gone.</summary>
    public IReadOnlyDictionary<string, int> BattleSettingInfo => mBattleInfo;

    public float BattleElapseTime() => eventMgr.GetRoot().Battle.ElapsedTime;

    public void OnUnitDelete(OrvUnit unit, string tag)
    {
        if (unit.UnitMgr != eventMgr.GetRoot().UnitMgr)
            return;
        Log.Info("Delete unit:" + tag);
        if (unit.Tag.Length > 0)
            mBattleInfo[unit.Tag] = mBattleInfo.GetValueOrDefault(unit.Tag) + 1;
        OnEventCheck?.Invoke(this);
    }

    public void Clear()
    {
        mBattleInfo.Clear();
        OrvUnitMgr.DeleteHandle -= OnUnitDelete;
    }
}
