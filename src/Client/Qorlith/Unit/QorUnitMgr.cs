using System.Globalization;
using Orvane.Unit;

namespace Qorlith;

/// <summary>Keeps a view for each unit of the running battle, at the unit's own index, and ticks those that live or die.</summary>
public class QorUnitMgr : QorSingletonBehaviour<QorUnitMgr>
{
    public static readonly string SuccessGroupName = "BaseUs";
    public static readonly string FailedGroupName = "BaseEnemy";

    private const string BattleMenu = "InGameUI";

    /// <summary>Ends the names of templates in the enemy's colour.</summary>
    private const string Red = "Red";

    /// <summary>The row type whose label begins empty and fills while the mine is triggered.</summary>
    private const int MineType = 300;

    private const int NeutralTeam = 0, CommonEnemyTeam = 100;

    /// <summary>Freezes all views.</summary>
    public bool IgnoreDisposeMsg;

    /// <summary>The player's base.</summary>
    public List<QorUnit> mSuccessGroupUnits = [];

    /// <summary>The enemy's base.</summary>
    public List<QorUnit> mFailedGroupUnits = [];

    public OrvTableData<OrvUnitData>? UnitTable;
    public OrvTableData<OrvUnitDefenseData>? BuildTable;
    public OrvTableData<OrvUnitSfxData>? UnitSfxData;
    public OnUnitCreated? onUnitCreated;
    public OnUnitRemoved? onUnitRemoved;

    private readonly ViewList<QorUnit> mUnits = new();
    private readonly List<QorUnit> mNeedUpdateUnits = [];
    private readonly Dictionary<string, QorUnit> mGuideTargetUnits = [];
    private readonly Dictionary<string, SceneObject> mSourcePrefabs = [];

    public delegate void OnUnitCreated(QorUnit unit);

    public delegate void OnUnitRemoved(QorUnit unit);

    /// <summary>Positions without a view count too.</summary>
    public int UnitCount => mUnits.Count;

    public SceneObject? UnitSfxPrefab => field ??= ResourceLibrary.instance.GetUnitSfxPrefab("unit_sfx");

    public override bool IsAutoInit() => true;

    /// <param name="param">The battle's tables; they are taken whenever they are given.</param>
    public override void Initialize(object? param)
    {
        base.Initialize(param);
        if (param is not OrvTableMgr tables)
            return;
        UnitTable = tables.GetTable<OrvUnitData>();
        BuildTable = tables.GetTable<OrvUnitDefenseData>();
        UnitSfxData = tables.GetTable<OrvUnitSfxData>();
    }

    public QorUnit? GetUnit(int id) => mUnits[id];

    public QorUnit? GetGuideTargetUnit(string tag) => mGuideTargetUnits.GetValueOrDefault(tag);

    /// <summary>Removals name the list as it was before the tick, creations as it is afterwards.</summary>
    public void DisposeCreateUnitMsg(OrvDefineDisMsgEnum tenum, IOrvMsgBase msg)
    {
        if (tenum != OrvDefineDisMsgEnum.SDDM_CREATE_UNIT_MSG || IgnoreDisposeMsg || msg is not OrvCreateUnitMsg changes)
            return;
        // A script that is notified of a unit may deploy others. They are counted here already, but the next message reports them.
        (int unitCount, int creationCount) = (changes.UnitCount, changes.AddCommands.Count);
        if (changes.SubCommands.Count > 0)
        {
            // It may also leave the battle, and this manager with it.
            for (int i = 0; i < changes.SubCommands.Count && !IsDestroyed; i++)
                RemoveUnit4Command(changes.SubCommands[i].InsID);
            mUnits.CloseGaps();
            for (int i = 0; i < mUnits.Count; i++)
                mUnits[i]?.uid = i;
        }
        mUnits.Extend(unitCount);
        for (int i = 0; i < creationCount && !IsDestroyed; i++)
        {
            if (!HasGone(changes.AddCommands, i, creationCount, unitCount))
                CreateUnit4Command(changes.AddCommands[i]);
        }
    }

    public void DisposeUnitMsg(OrvDefineDisMsgEnum tenum, IOrvMsgBase msg)
    {
        if (tenum == OrvDefineDisMsgEnum.SDDM_UNIT_MSG && !IgnoreDisposeMsg && msg is OrvUnitMsg state)
            mUnits[state.mUID]?.Syncer.SyncMsg(state);
    }

    /// <summary>A view that follows no unit: it has no index and no label, and the manager doesn't tick it.</summary>
    public QorUnit? CreateUnit4SLG(int tableid, OrvUnitType utype)
    {
        if (utype is not (OrvUnitType.SUT_SOLDIER or OrvUnitType.SUT_CARRIER or OrvUnitType.SUT_BUILD))
            return null;
        if (FindLook(tableid, utype) is not { } look || TakeView(look, utype) is not { } unit)
            return null;
        Prepare(unit, tableid, utype);
        (unit.uid, unit.unitTag, unit.isBuideTarget) = (0, Owner.Tag, false);
        return unit;
    }

    /// <summary>Gives a view a sound source of its own; null without the template.</summary>
    internal SoundSource? CreateSoundSource(SceneObject view) => UnitSfxPrefab?.Instantiate(view).Get<SoundSource>();

    /// <summary>Hands a label to the battle's screen, which gives it its place among the widgets.</summary>
    internal static void ShowOnScreen(SceneObject label)
    {
        if (GUIMgr.Instance != null && GUIMgr.Instance.FindMenu(BattleMenu) is { } screen)
            Guard.Call((screen, label), static shown => shown.screen.CallFunc("AddHud", shown.label));
    }

    protected override void OnUpdate()
    {
        for (int i = 0; i < mNeedUpdateUnits.Count;)
        {
            if (mNeedUpdateUnits[i].UpdateFromMgr())
                i++;
            else
                mNeedUpdateUnits.RemoveAt(i);
        }
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // The dying too: their widgets are no children of this object.
        foreach (QorUnit unit in mNeedUpdateUnits)
            unit.DestroyUnitImmediate();
        mNeedUpdateUnits.Clear();
        mUnits.Clear();
        (onUnitCreated, onUnitRemoved) = (null, null);
    }

    /// <summary>A unit that a script took away before its first tick kept its first index, which a later one has now, or none.</summary>
    private static bool HasGone(List<OrvCreateUnitMsg.Command> creations, int index, int creationCount, int unitCount)
    {
        int id = creations[index].InsID;
        for (int later = index + 1; later < creationCount; later++)
        {
            if (creations[later].InsID == id)
                return true;
        }
        return id >= unitCount;
    }

    private void RemoveUnit4Command(int id)
    {
        if (mUnits[id] is { } unit)
        {
            unit.DestroyUnit();
            Guard.Raise(onUnitRemoved, unit, static (listener, unit) => listener(unit));
        }
        mUnits.MarkRemoved(id);
    }

    private void CreateUnit4Command(OrvCreateUnitMsg.Command command)
    {
        var type = (OrvUnitType)command.unitType;
        if (FindLook(command.TableID, type) is not { } look || TakeView(InTeamColors(look, command.TeamID), type) is not { } unit)
            return;
        (unit.uid, unit.unitTag, unit.isBuideTarget) = (command.InsID, command.unitTag, command.guideTarget);
        Prepare(unit, command.TableID, type);
        mUnits[unit.uid] = unit;
        if (unit.isBuideTarget)
            mGuideTargetUnits[unit.unitTag] = unit;
        JoinBase(unit, SuccessGroupName, mSuccessGroupUnits);
        JoinBase(unit, FailedGroupName, mFailedGroupUnits);
        mNeedUpdateUnits.Add(unit);
        Guard.Raise(onUnitCreated, unit, static (listener, unit) => listener(unit));
        if (!IsDestroyed && HasLabel(command))
            AddLabel(unit, look, isFriend: command.TeamID % 10 == 1);
    }

    private Look? FindLook(int tableid, OrvUnitType type)
    {
        if (type is OrvUnitType.SUT_SOLDIER or OrvUnitType.SUT_CARRIER)
        {
            if (UnitTable?.GetData(tableid) is { } row)
                return new(row._unitPrefab ?? "", row._unitHpPath ?? "", row._unitHpSize ?? "", row._unitType == MineType, IsBuilding: false);
        }
        else if (BuildTable?.GetData(tableid) is { } row)
        {
            return new(row._unitDefensePrefab ?? "", row._unitDefenseHpPath ?? "", row._unitDefenseHpSize ?? "", IsMine: false, IsBuilding: true);
        }
        DebugUtils.LogError("create unit with wrong id");
        return null;
    }

    /// <summary>In lock-step both sides have the same rows. The opponent's take their template's red twin, where there is one.</summary>
    private static Look InTeamColors(Look look, int team) =>
        team == OrvUnitMgr.EnemyTeam && SceneManager.instance.IsLockStep && ResourceLibrary.instance.HasLevelObject(look.Template + Red)
            ? look with { Template = look.Template + Red }
            : look;

    private QorUnit? TakeView(Look look, OrvUnitType type)
    {
        // What the scene shows already needs only a stand-in that takes the hits.
        if (look.IsBuilding && look.Template.Contains("SceneObstacle", StringComparison.Ordinal))
            return new SceneObject(look.Template).Add<QorUnit>();
        SceneObject? view = look.IsBuilding
            ? ResourceLibrary.instance.GetLevelObjectInstanceFromPool(look.Template, (int)type, Vector3.Zero, Quaternion.Identity)
            : ResourceLibrary.instance.GetLevelUnitInstanceFromPool(look.Template, (int)type);
        if (view?.Get<QorUnit>() is not { } unit)
        {
            DebugUtils.LogError("Create Unit have not the 'QorUnit' Component");
            Pooled.Return(view);
            return null;
        }
        if (unit._lowModelPrefab != null)
            unit._lowModelPrefab = SharedSource(unit._lowModelPrefab, look.Template);
        else if (unit._modelPrefab != null)
            unit._modelPrefab = SharedSource(unit._modelPrefab, look.Template);
        return unit;
    }

    /// <summary>All views of a template copy their animated model from one source, and so meet in one batch.</summary>
    private SceneObject SharedSource(SceneObject model, string template)
    {
        if (model.Get<QorBakeTagBones>() is null)
            return model;
        if (mSourcePrefabs.TryGetValue(template, out SceneObject? source))
            return source;
        source = model.Instantiate(Owner);
        source.Name = source.Name.Replace("Clone", "Source", StringComparison.Ordinal);
        source.Active = false;
        mSourcePrefabs.Add(template, source);
        QorUnitMBMgr.Instance.RegisterUnit(source);
        return source;
    }

    private void Prepare(QorUnit unit, int tableid, OrvUnitType type)
    {
        unit.Owner.Parent = Owner;
        unit.InitUnit((int)type);
        unit.Owner.Active = true;
        unit.tableid = tableid;
        unit.SfxData = UnitSfxData?.GetData(unit.mUnitSfxTableId);
        if (unit.mUnitAudio == null)
            unit.mUnitAudio = CreateSoundSource(unit.Owner);
    }

    private static void JoinBase(QorUnit unit, string groupName, List<QorUnit> group)
    {
        if (!unit.unitTag.Contains(groupName, StringComparison.Ordinal))
            return;
        unit.IsLevelImportTarget = true;
        group.Add(unit);
    }

    /// <summary>Army battles have labels of their own, one for a whole phalanx.</summary>
    private static bool HasLabel(OrvCreateUnitMsg.Command command) =>
        Constants.SHOW_UNIT_HUD && GUIMgr.Instance != null && command.TeamID is not (NeutralTeam or CommonEnemyTeam) &&
        !command.unitTag.Contains("SLGPVP", StringComparison.Ordinal);

    private static void AddLabel(QorUnit unit, Look look, bool isFriend)
    {
        if (ResourceLibrary.instance.GetUnitHudInstanceFromPool(isFriend ? look.Label : look.Label + Red) is not { } widget)
            return;
        UnitHud label = unit.HUD = widget.Get<UnitHud>() ?? widget.Add<UnitHud>();
        label.FastLastTime = look.IsMine;
        label.InitHp(look.IsMine ? 0 : 1);
        label.ResetAnim();
        widget.Name = $"{widget.Name}_{look.Template}";
        if (look.LabelSize.Split(';') is [string width, string height])
            label.SetSize(ParseSize(width), ParseSize(height));
        label.SetTarget(Camera.Main, unit.Owner);
        ShowOnScreen(widget);
        label.AlwaysShow = unit.Kind == OrvUnitType.SUT_BUILD;
        if (label.AlwaysShow)
            label.Show();
        else
            label.Hide(true);

        static int ParseSize(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out int size) ? size : 0;
    }

    /// <summary>What a unit's or a building's row says about its view.</summary>
    private readonly record struct Look(string Template, string Label, string LabelSize, bool IsMine, bool IsBuilding);
}
