using Engine;

namespace Orvane.Unit;

/// <summary>
/// The units of a battle. A unit's number is its index in the list, so it changes when one before it goes; the messages of a tick
/// carry the numbers of its end.
/// </summary>
public partial class OrvUnitMgr : OrvManager, IOrvEntityMgr
{
    /// <summary>The team whose groups the player deploys.</summary>
    public const int PlayerTeam = 1;

    /// <summary>The team that fights the player.</summary>
    public const int EnemyTeam = 2;

    /// <summary>Levels send no more units of team 2 while there are so many.</summary>
    public static int MaxTeam2UnitCount = 25;

    /// <summary>How many units may look for enemies in a tick. They take turns.</summary>
    public static readonly int MaxSearchEnemy = 5;

    /// <summary>A team that searches ignore; -1 for none.</summary>
    public int IgnoreFilterTeamID = -1;

    public UnitHurtCallback? onUnitHurt;
    public UnitArrivedCallback? onUnitArrived;

    private readonly List<OrvUnit> mUnits = [];
    private readonly OrvCreateUnitMsg mSer2CliMsg = new();
    private readonly Dictionary<string, int> mTagDeleteUnit = [];
    private readonly int[] mCurrentPopulations = new int[2];
    private readonly int[] mSoldierCounts = new int[2];

    /// <summary>Where the next search for enemies begins; null for the start of the list.</summary>
    private OrvUnit? mNextSearchEnemyUnit;

    private int mSearchMaxCount;
    private int mTickCount;

    /// <summary>This many of the last units came while the tick's messages were read: the next messages report them.</summary>
    private int mUntoldCount;

    public delegate void CreateUnitCallBack(OrvUnit unit, string tag);

    public delegate void DeleteUnitCallBack(OrvUnit unit, string tag);

    public delegate void PlayerCreateUnitCallBack(OrvUnit unit, string tag);

    /// <param name="unit">The first of the group.</param>
    public delegate void PlayerCreateGroupCallback(OrvUnit unit, int count, string tag);

    public delegate void UnitHurtCallback(OrvUnit unit, float hurt);

    public delegate void UnitArrivedCallback(OrvUnit unit);

    // All battles of a thread share these four; battles on other threads have their own.

    [field: ThreadStatic]
    public static PlayerCreateUnitCallBack? PlayerCreateHandle { get; set; }

    [field: ThreadStatic]
    public static CreateUnitCallBack? CreateHandle { get; set; }

    [field: ThreadStatic]
    public static DeleteUnitCallBack? DeleteHandle { get; set; }

    [field: ThreadStatic]
    public static PlayerCreateGroupCallback? PlayerCreateGroupHandle { get; set; }

    public OrvCollectorMgr? CollectorMgr => field ??= mRoot.GetMgr<OrvCollectorMgr>();
    public OrvTableData<OrvUnitData>? UnitTableData => field ??= mRoot.TableMgr.GetTable<OrvUnitData>();
    public OrvTableData<OrvUnitDefenseData>? BuildTableData => field ??= mRoot.TableMgr.GetTable<OrvUnitDefenseData>();
    public OrvUnitFilter Filter { get; private set; } = null!;
    public int UnitCount => mUnits.Count;

    /// <summary>Living soldiers and carriers of team 2.</summary>
    public int Team2Count => GetSoldierCount(EnemyTeam);

    /// <summary>How much armour weighs against damage.</summary>
    public float DefenseFactor
    {
        get
        {
            if (field < 0)
                field = mRoot.TableMgr.GetSetting(OrvGlobalDataId.DefenseFactor);
            return field;
        }
    } = -1;

    /// <summary>Units move in this tick, by <see cref="HalfDeltaTime"/>.</summary>
    public bool EnableHalfUpdate { get; private set; }

    /// <summary>Seconds since units last moved.</summary>
    public fInt HalfDeltaTime { get; private set; }

    public override void Initialize(OrvRoot root)
    {
        base.Initialize(root);
        Filter = new OrvUnitFilter(this, root.SpaceList);
    }

    public override void Start() => SetUpFireLines();

    public override void Clear()
    {
        (onUnitHurt, onUnitArrived) = (null, null);
        (PlayerCreateHandle, CreateHandle, DeleteHandle, PlayerCreateGroupHandle) = (null, null, null, null);
        Filter.Clear();
        Array.Clear(mSoldierCounts);
        mTagDeleteUnit.Clear();
        foreach (OrvUnit unit in mUnits)
            unit.Destroy();
        mUnits.Clear();
    }

    public override void RUpdate(float _dt)
    {
        HalfDeltaTime += (fInt)_dt;
        EnableHalfUpdate = ++mTickCount % 2 == 0;
        if (EnableHalfUpdate)
            UpdatePointFireState();
        Array.Clear(mCurrentPopulations);
        if (EnableHalfUpdate)
            RetractFireLines(_dt);
        UpdateUnits(_dt);
        mRoot.Orv2Qor.Collect(mSer2CliMsg);
        if (EnableHalfUpdate)
            (HalfDeltaTime, EnableHalfUpdate) = (default, false);
    }

    public override void RLateUpdate(float _dt)
    {
        foreach (OrvUnit unit in mUnits)
            unit.UnitAttribute.CollectMsg();
    }

    public override void ClearMsg()
    {
        mSer2CliMsg.Clear(mUntoldCount);
        for (int i = 0; i < mUnits.Count - mUntoldCount; i++)
            mUnits[i].RefreshMsg();
        mUntoldCount = 0;
    }

    /// <summary>Lets all units stand, and switches soldiers and carriers off.</summary>
    public override void Pause(float _dt)
    {
        foreach (OrvUnit unit in mUnits)
        {
            if (unit.IsGone)
                continue;
            if (unit.mSoldierAttribute is { } soldier)
            {
                soldier.AnimState = OrvUAnimStateValue.State2Value(OrvUnitAnimState.SUAS_IDLE);
                soldier.StopMove();
                soldier.CollectMsg();
                unit.Inavtice();
            }
            else
            {
                unit.UnitAttribute.AnimStateToIdle(OrvUnitAnimState.SUAS_None);
                unit.UnitAttribute.CollectMsg();
            }
        }
    }

    public OrvUnit? GetUnit(int index) => index >= 0 && index < mUnits.Count ? mUnits[index] : null;

    public IOrvAITypeSearcher? GetSearcher() => null;

    public int GetValidUID() => mUnits.Count - 1;

    public OrvRoot GetRoot() => mRoot;

    public int GetCurrentPopulation(int teamIndex) => mCurrentPopulations[teamIndex];

    /// <summary>Living soldiers and carriers of team 1 or 2.</summary>
    internal int GetSoldierCount(int team) => mSoldierCounts[team - PlayerTeam];

    public void SetInvincible(int teamID, bool enable) => IgnoreFilterTeamID = enable ? teamID : -1;

    public void OnUnitHurt(OrvUnit unit, float hurt) =>
        Guard.Raise(onUnitHurt, (unit, hurt), static (listener, told) => listener(told.unit, told.hurt));

    public void OnUnitArrived(OrvUnit unit) => Guard.Raise(onUnitArrived, unit, static (listener, unit) => listener(unit));

    /// <summary>How many units with this tag have gone.</summary>
    public int IsTagedUnitDead(string tag) => mTagDeleteUnit.GetValueOrDefault(tag);

    /// <summary>Lists the assets that a unit's shots, explosions and buffs show.</summary>
    public void GetSkillAssetNames(int unitid, List<string> skillnames)
    {
        skillnames.Clear();
        if (UnitTableData?.GetData(unitid) is not { } row ||
            mRoot.TableMgr.GetTable<OrvSkillWeaponData>() is not { } weapons)
            return;
        foreach (int id in OrvRowText.Integers(row._unitWeapons))
        {
            if (id <= 0 || weapons.GetData(id) is not { } weapon)
                continue;
            Add(weapon._wBulletPrefab);
            if (weapon._wExplodeId == 0 || mRoot.SkillMgr.GetExplodeData(weapon._wExplodeId) is not { } explosion)
                continue;
            Add(explosion._wExplodePrefab);
            if (mRoot.SkillMgr.GetBuffData(explosion._wDebuff) is { } buff)
                Add(buff._wPrefabName);
        }

        void Add(string? name)
        {
            if (!skillnames.Contains(name ?? ""))
                skillnames.Add(name ?? "");
        }
    }

    /// <summary>Steps the living, takes the dead out of the fight and drops those of the tick before.</summary>
    private void UpdateUnits(float _dt)
    {
        // Units may come while the list is walked; they take part at once.
        for (int i = 0; i < mUnits.Count;)
        {
            OrvUnit unit = mUnits[i];
            if (unit.IsDestroy)
            {
                Remove(unit, i);
                continue;
            }
            unit.UpdateUID(i);
            if (unit.UnitAttribute.mIsDead)
            {
                if (unit == mNextSearchEnemyUnit)
                    mNextSearchEnemyUnit = GetUnit(i + 1);
                unit.UnitAttribute.CollectMsg();
                unit.Destroy();
            }
            else
            {
                UpdateUnit(unit, i, _dt);
            }
            i++;
        }
        if (mSearchMaxCount == 0)
            mNextSearchEnemyUnit = null;
        mSearchMaxCount = 0;
    }

    private void UpdateUnit(OrvUnit unit, int index, float _dt)
    {
        if (unit.RefCmd is not null)
        {
            unit.RefCmd.InsID = index;
            unit.RefCmd = null;
        }
        bool maySearch = mSearchMaxCount < MaxSearchEnemy &&
            (mNextSearchEnemyUnit is null || index >= mNextSearchEnemyUnit.UID);
        unit.UnitAttribute.NeedSearchEnemy = maySearch;
        unit.Update(_dt);
        if (EnableHalfUpdate)
            PushFireLine(unit);
        CountPopulation(unit);
        if (maySearch && !unit.UnitAttribute.NeedSearchEnemy)
        {
            mSearchMaxCount++;
            mNextSearchEnemyUnit = GetUnit(index + 1);
        }
        unit.UnitAttribute.NeedSearchEnemy = false;
    }

    private void Remove(OrvUnit unit, int index)
    {
        if (unit == mNextSearchEnemyUnit)
            mNextSearchEnemyUnit = null;
        DeleteUnit4TeamCollect(unit, unit.Tag);
        Guard.Raise(DeleteHandle, unit, static (listener, unit) => listener(unit, unit.Tag));
        if (unit.UnitType != OrvUnitType.SUT_BUILD)
            CountSoldiers(unit.UnitAttribute.mTeamID, -1);
        if (unit.Tag.Length > 0)
            mTagDeleteUnit[unit.Tag] = IsTagedUnitDead(unit.Tag) + 1;
        // A listener may have torn the battle down.
        if (index >= mUnits.Count)
            return;
        mUnits.RemoveAt(index);
        CollectDestroyMsg(unit.UID);
        // Shots and explosions may still refer to it: they must not take the next one in the list for it.
        unit.UpdateUID(-1);
    }

    private void CountSoldiers(int team, int change)
    {
        if (team is PlayerTeam or EnemyTeam)
            mSoldierCounts[team - PlayerTeam] = Math.Max(GetSoldierCount(team) + change, 0);
    }

    private void CountPopulation(OrvUnit unit)
    {
        if (unit.usePopulation && unit.uTeamId is PlayerTeam or EnemyTeam)
            mCurrentPopulations[unit.uTeamId - PlayerTeam] += unit.unitPopulationCount;
    }
}
