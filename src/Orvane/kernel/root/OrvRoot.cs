using Engine;

namespace Orvane;

/// <summary>
/// One battle: its managers, spaces, random numbers and messages. The owner makes it, hands it level, events and paths, calls
/// <see cref="Initialize"/>, then <see cref="Update"/> once a tick, and <see cref="Restart"/> at the end.
/// </summary>
public class OrvRoot
{
    private const int SpaceSplitCount = 10;

    /// <summary>The tag that every unit may walk on.</summary>
    private const int OpenGround = 1;

    public int[]? InitActiveEventUIDs;
    public OrvEventDataset? EventDataset;
    public NiceAstarPath? Astar;
    public OrvLevelData? LevelData;
    public bool GamePaused;
    public bool IgnoreHurt;
    public bool IgnoreWeaponRandom;
    public bool IgnoreWeaponDis;

    /// <summary>Seconds of the tick in progress; 0 between ticks.</summary>
    public float deltaTime;

    /// <summary>Managers are at work: whatever happens now, a replay brings about by itself.</summary>
    public bool IsTicking { get; private set; }

    /// <summary>The tick's messages are being read: what happens now goes into the next ones.</summary>
    public bool IsTelling { get; private set; }

    private readonly OrderedDictionary<Type, IOrvRootRegister> mRegister = [];
    private readonly List<IOrvRootRegister> mNeedUpdates = [];
    private readonly OrvCollDatCenter mOrv2QorCollecter = new();
    private readonly OrvCollDatCenter mQor2OrvCollecter = new();
    private readonly NNConstraint mGVPnnc = new();
    private IOrvMsgDispose? mOrv2QorDisposer;
    private OrvDisDaCenter mQor2orvDisposer = new();
    private OrvTableMgr? mTableMgr;
    private OrvSpaceList? mSpaceList;
    private OrvSkillMgr? mSkillMgr;
    private OrvUnitMgr? mUnitMgr;
    private OrvBattle? mBattle;
    private OrvTimerMgr? mTimerMgr;
    private OrvRecordMgr? mRecordMgr;
    private OrvULogicMgr? mULogicMgr;

    /// <param name="orv2QorDisposer">Takes the messages for the views; null for a battle without views.</param>
    public OrvRoot(IOrvMsgDispose? orv2QorDisposer, OrvTableMgr? tableMgr, float x, float y, float width, float length)
    {
        mOrv2QorDisposer = orv2QorDisposer;
        mTableMgr = tableMgr;
        mSpaceList = new OrvSpaceList(SpaceSplitCount, x, y, width, length);
        foreach (Func<IOrvRootRegister> make in OrvDefineMgrTypes.MgrTypes)
            Register(make());
    }

    public OrvRandom Random { get; set; } = new(1);

    public OrvCollDatCenter Orv2Qor => mOrv2QorCollecter;
    public OrvCollDatCenter Qor2Orv => mQor2OrvCollecter;
    public OrvDisDaCenter Qor2OrvDis => mQor2orvDisposer;
    public OrvTableMgr TableMgr => mTableMgr!;
    public OrvSpaceList SpaceList => mSpaceList!;

    public OrvSkillMgr SkillMgr => mSkillMgr ??= GetMgr<OrvSkillMgr>()!;
    public OrvUnitMgr UnitMgr => mUnitMgr ??= GetMgr<OrvUnitMgr>()!;
    public OrvBattle Battle => mBattle ??= GetMgr<OrvBattle>()!;
    public OrvTimerMgr TimerMgr => mTimerMgr ??= GetMgr<OrvTimerMgr>()!;
    public OrvRecordMgr RecordMgr => mRecordMgr ??= GetMgr<OrvRecordMgr>()!;
    public OrvULogicMgr ULogicMgr => mULogicMgr ??= GetMgr<OrvULogicMgr>()!;

    public OrvUnitMgr GetUnitMgr() => UnitMgr;
    public OrvBattle GetBattle() => Battle;
    public OrvTimerMgr GetTimerMgr() => TimerMgr;

    /// <summary>The manager of exactly this type.</summary>
    public T? GetMgr<T>() where T : class => mRegister.GetValueOrDefault(typeof(T)) as T;

    /// <summary>The battle begins.</summary>
    public void Initialize()
    {
        foreach (IOrvRootRegister manager in mRegister.Values)
            manager.Start();
    }

    /// <summary>One tick. A paused battle keeps everything as it is, waiting messages too.</summary>
    public void Update(float _dt)
    {
        if (GamePaused)
            return;
        try
        {
            Tick(_dt);
        }
        catch (Exception failure) when (mRegister.Count == 0)
        {
            // Whoever heard of a hit has torn the battle down, and the shot or explosion at work with it.
            DebugUtils.Log($"The battle ended within a tick: {failure}");
        }
        finally
        {
            // An error ends the tick, but not the battle.
            (IsTicking, IsTelling, deltaTime) = (false, false, 0);
        }
    }

    /// <summary>Tears the battle down; the root is not used afterwards.</summary>
    public void Restart()
    {
        foreach (IOrvRootRegister manager in mRegister.Values)
            manager.Clear();
        mSpaceList?.Clear();
        mOrv2QorDisposer = null;
        mQor2orvDisposer.Clear();
        mOrv2QorCollecter.Destroy();
        mQor2OrvCollecter.Destroy();
        mRegister.Clear();
        mNeedUpdates.Clear();
        mTableMgr = null;
        mSpaceList = null;
        InitActiveEventUIDs = null;
        EventDataset = null;
        Astar = null;
        LevelData = null;
        PoolType.ClearAllPool();
        Random = null!;
    }

    /// <summary>The position itself where a unit can stand, else the nearest one where it can.</summary>
    public Vector3 GetWalkabledPos(Vector3 source, bool enable_tag)
    {
        if (Astar?.astarData?.gridGraph is not { } grid || grid.PointOnGraphIsWalkable(source, OpenGround))
            return source;
        mGVPnnc.constrainTags = enable_tag;
        mGVPnnc.tags = OpenGround;
        mGVPnnc.constrainDistance = false;
        mGVPnnc.constrainWalkability = true;
        mGVPnnc.walkable = true;
        NNInfo nearest = grid.GetNearestForce(source, mGVPnnc);
        return nearest.node is null ? source : nearest.clampedPosition;
    }

    private void Tick(float _dt)
    {
        // Where the player's own came: before the spaces are gone through, so that these file everything in the same order.
        GetMgr<OrvRecordMgr>()?.UpdatePlay();
        deltaTime = _dt;
        mSpaceList?.UpdateBarrierSpace();
        mSpaceList?.UpdateShieldSpace();
        mSpaceList?.UpdateTeamSpace();

        mQor2orvDisposer.DisposeMsg(mQor2OrvCollecter.Steam);
        mQor2OrvCollecter.ClearCollect();

        IsTicking = true;
        // A message's handler or an event may tear the battle down within its tick: then these lists are empty.
        for (int i = 0; i < mNeedUpdates.Count; i++)
            mNeedUpdates[i].RUpdate(deltaTime);
        for (int i = 0; i < mNeedUpdates.Count; i++)
            mNeedUpdates[i].RLateUpdate(deltaTime);
        IsTicking = false;

        IsTelling = true;
        mOrv2QorCollecter.HandOver(mOrv2QorDisposer);
        IsTelling = false;

        for (int i = 0; i < mNeedUpdates.Count; i++)
            mNeedUpdates[i].ClearMsg();
    }

    private void Register(IOrvRootRegister manager)
    {
        mRegister.Add(manager.GetType(), manager);
        manager.Initialize(this);
        if (manager.EnableRootUpdate())
            mNeedUpdates.Add(manager);
    }
}
