using Engine;

namespace Orvane.Unit;

/// <summary>
/// The units of a battle. A unit's number is its place in the list, so it changes when one before it goes.
/// </summary>
public partial class OrvUnitMgr : OrvManager, IOrvEntityMgr
{
    /// <summary>Levels send no more units of team 2 while there are so many.</summary>
    public static int MaxTeam2UnitCount = 25;

    /// <summary>A team that nobody finds; -1 for none.</summary>
    public int IgnoreFilterTeamID = -1;

    public UnitHurtCallback? onUnitHurt;
    public UnitArrivedCallback? onUnitArrived;

    private readonly List<OrvUnit> mUnits = [];

    public delegate void CreateUnitCallBack(OrvUnit unit, string tag);

    public delegate void DeleteUnitCallBack(OrvUnit unit, string tag);

    public delegate void PlayerCreateUnitCallBack(OrvUnit unit, string tag);

    /// <param name="unit">The first of the group.</param>
    public delegate void PlayerCreateGroupCallback(OrvUnit unit, int count, string tag);

    public delegate void UnitHurtCallback(OrvUnit unit, float hurt);

    public delegate void UnitArrivedCallback(OrvUnit unit);

    // Shared by the battles of a thread; battles on other threads have their own.

    [field: ThreadStatic]
    public static PlayerCreateUnitCallBack? PlayerCreateHandle { get; set; }

    [field: ThreadStatic]
    public static CreateUnitCallBack? CreateHandle { get; set; }

    [field: ThreadStatic]
    public static DeleteUnitCallBack? DeleteHandle { get; set; }

    [field: ThreadStatic]
    public static PlayerCreateGroupCallback? PlayerCreateGroupHandle { get; set; }

    public OrvCollectorMgr? CollectorMgr => mRoot.GetMgr<OrvCollectorMgr>();
    public OrvTableData<OrvUnitData>? UnitTableData => mRoot.TableMgr.GetTable<OrvUnitData>();
    public OrvTableData<OrvUnitDefenseData>? BuildTableData => mRoot.TableMgr.GetTable<OrvUnitDefenseData>();
    public OrvUnitFilter Filter => throw new NotImplementedException();
    public int UnitCount => mUnits.Count;

    /// <summary>Living soldiers and carriers of team 2.</summary>
    public int Team2Count => throw new NotImplementedException();

    public float DefenseFactor => throw new NotImplementedException();

    /// <summary>Units move in this tick, by <see cref="HalfDeltaTime"/>.</summary>
    public bool EnableHalfUpdate => throw new NotImplementedException();

    public fInt HalfDeltaTime => throw new NotImplementedException();

    /// <summary>Whom a team's point fire is aimed at.</summary>
    public List<OrvUnit> PointFireTargets => throw new NotImplementedException();

    public OrvUnit? GetUnit(int index) => index >= 0 && index < mUnits.Count ? mUnits[index] : null;

    public UnitParam CreateUnitParam()
    {
        UnitParam param = ObjectPool<UnitParam>.Claim();
        param.mgr = this;
        return param;
    }

    /// <summary>Makes a unit, which stands still until it is switched on. Null when it has no row.</summary>
    public OrvUnit? GenerateUnit(UnitParam param) => throw new NotImplementedException();

    public void DestroyEntity(OrvUnit? unit) => unit?.Destroy();

    public IOrvAITypeSearcher? GetSearcher() => null;

    public OrvEntity? CreateEntity(int en_id, object[] paras) => throw new NotImplementedException();

    public int GetValidUID() => mUnits.Count - 1;

    public OrvRoot GetRoot() => mRoot;

    /// <summary>Where the members of a group would stand; fewer places than members when there is no room.</summary>
    public List<Vector3> GetGroupUnitPosition(int groupid, Vector3 center_pos, Vector3[] groupUnitPos) =>
        throw new NotImplementedException();

    /// <summary>A player deploys a group. False, and nobody comes, when there is no room for all.</summary>
    public bool CreateGroupUnit(
        int unit_id, int groupid, Vector3 center_pos, Vector3[] groupUnitPos, OrvUnitBonus? bonus) =>
        throw new NotImplementedException();

    /// <summary>The commands that deploy a group on every client; null when there is no room.</summary>
    public OrvRecordMgr.RedCommand[]? CreateGroupUnit2RedCmd(
        int unit_id, int groupid, Vector3 center_pos, Vector3[] groupUnitPos, OrvUnitBonus? bonus) =>
        throw new NotImplementedException();

    public void CreateGroupUnit4RedCmd(OrvRecordMgr.RedCommand[]? cmds) => throw new NotImplementedException();

    public Vector2 GetBasePoint(int teamIndex) => throw new NotImplementedException();

    public Vector2 GetAttackDirection(int teamIndex) => throw new NotImplementedException();

    public Vector3 GetCurrentFirePoint(int teamIndex) => throw new NotImplementedException();

    public Vector3 GetCurrentMinFirePoint(int teamIndex) => throw new NotImplementedException();

    public int GetFireLineMoveDirection(int teamIndex) => throw new NotImplementedException();

    public int GetCurrentPopulation(int teamIndex) => throw new NotImplementedException();

    public bool IsCrossFireLine(int groupId, Vector3 pos, int teamIndex) => throw new NotImplementedException();

    public bool IsCrossFireLine(Vector3 pos, int teamIndex) => throw new NotImplementedException();

    /// <summary>How far ahead of the point the fire line lies.</summary>
    public float GetFireLineDis(Vector3 pos, int teamIndex) => throw new NotImplementedException();

    /// <summary>Team 2 has a record of its own, all others share one.</summary>
    public OrvUnitDefenseCoef GetCoef(int teamID) => throw new NotImplementedException();

    /// <summary>Factor on the damage that one team does to another.</summary>
    public fInt CalCoef(int source_teamID, int target_teamID) => throw new NotImplementedException();

    public void SetInvincible(int teamID, bool enable) => IgnoreFilterTeamID = enable ? teamID : -1;

    /// <summary>The units that came with this last digit in their team.</summary>
    public List<OrvUnit>? GetTeamTagFromTeamCollect(int teamid) => throw new NotImplementedException();

    /// <summary>The units of a team get a buff and attack only marked targets, while there are any.</summary>
    public void StartPointFireState(
        int teamId, int buff_id, float weaponAntiDefense, float attackWeaponCoef, int damageType) =>
        throw new NotImplementedException();

    public void AddPointFireTarget(OrvUnit unit) => throw new NotImplementedException();

    public void RemovePointFireTarget(OrvUnit unit) => throw new NotImplementedException();

    public void ClearPointFireState() => throw new NotImplementedException();

    public void OnUnitHurt(OrvUnit unit, float hurt) => onUnitHurt?.Invoke(unit, hurt);

    public void OnUnitArrived(OrvUnit unit) => onUnitArrived?.Invoke(unit);

    /// <summary>How many units with this tag have gone.</summary>
    public int IsTagedUnitDead(string tag) => throw new NotImplementedException();

    /// <summary>Lists the assets that a unit's shots, explosions and buffs show.</summary>
    public void GetSkillAssetNames(int unitid, List<string> skillnames) => throw new NotImplementedException();
}
