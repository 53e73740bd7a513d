using Engine;

namespace Orvane.Unit;

/// <summary>How units come into the battle.</summary>
public partial class OrvUnitMgr
{
    /// <summary>How often a group that finds too little room looks around one of the positions it found.</summary>
    private const int MostFurtherCentres = 11;

    public UnitParam CreateUnitParam()
    {
        UnitParam param = ObjectPool<UnitParam>.Claim();
        param.mgr = this;
        return param;
    }

    /// <summary>Creates a unit, which stands still until it is enabled. Null when it has no row.</summary>
    /// <param name="param">Goes back to its pool.</param>
    public OrvUnit? GenerateUnit(UnitParam param)
    {
        OrvUnit? unit = param.unitData is not null ? AddUnit(param)
            : param.buildData is not null ? AddBuilding(param)
            : null;
        if (unit is not null)
            Announce(unit, param);
        ObjectPool<UnitParam>.Release(param);
        return unit;
    }

    public void DestroyEntity(OrvUnit? unit) => unit?.Destroy();

    /// <summary>For scripts; all others use <see cref="CreateUnitParam"/>.</summary>
    /// <param name="paras">
    /// An array of position, direction, team, tag, birth time, guide target and first state, of which the last ones may be
    /// missing; then the row.
    /// </param>
    public OrvEntity? CreateEntity(int en_id, object[] paras)
    {
        if (paras.Length < 2)
            return null;
        object[] values = paras[0] as object[] ?? [];
        UnitParam param = CreateUnitParam()
            .Pos(Value(0, Vector3.Zero)).Dir(Value(1, Vector3.Zero)).Teamid(Value(2, -1)).Tag(Value(3, ""))
            .Born(Value(4, 0f)).GuideTarget(Value(5, false)).InitalState(Value(6, 0));
        param.data_id = en_id;
        param.unitData = paras[1] as OrvUnitData;
        param.buildData = paras[1] as OrvUnitDefenseData;
        return GenerateUnit(param);

        T Value<T>(int index, T missing) => index < values.Length && values[index] is T value ? value : missing;
    }

    /// <summary>Where the members of a group would stand; fewer positions than members when there is no room.</summary>
    public List<Vector3> GetGroupUnitPosition(int groupid, Vector3 center_pos, Vector3[] groupUnitPos)
    {
        List<Vector3> places = [];
        if (mRoot.TableMgr.GetGroupData(groupid) is not { _UnitGroupNum: > 0 } group)
            return places;
        int tags = OrvRowText.Mask(UnitTableData?.GetData(group._UnitGroupUnitId)?._unitTravelableTags);
        if (mRoot.Astar?.astarData.gridGraph is { } grid && !grid.PointOnGraphIsWalkable(center_pos, tags))
        {
            NNInfo nearest = grid.GetNearestForce(center_pos, new NNConstraint { tags = tags });
            if (nearest.node is null)
                return places;
            // Not the nearest point of its edge, which may count as the next cell's.
            center_pos = (Vector3)nearest.node.position;
        }
        GetGroupUnitPos(center_pos, places, group, groupUnitPos, tags, 0);
        return places;
    }

    /// <summary>Adds the positions around a centre, then those around one of them, until there is one for each member.</summary>
    /// <param name="seekerTag">The tags of ground that the group may stand on, a bit each.</param>
    /// <param name="searchDepth">How many centres came before.</param>
    public void GetGroupUnitPos(
        Vector3 centerPos, List<Vector3> find_pos, OrvUnitGroupData group, Vector3[] groupUnitPos, int seekerTag,
        int searchDepth)
    {
        GridGraph? grid = mRoot.Astar?.astarData.gridGraph;
        foreach (Vector3 offset in groupUnitPos)
        {
            if (grid is null || grid.PointOnGraphIsWalkable(centerPos + offset, seekerTag))
                find_pos.Add(centerPos + offset);
        }
        int tooMany = find_pos.Count - group._UnitGroupNum;
        if (tooMany >= 0)
        {
            find_pos.RemoveRange(group._UnitGroupNum, tooMany);
        }
        else if (find_pos.Count > 0 && searchDepth < MostFurtherCentres)
        {
#pragma warning disable RS0030 // Places a group before its command is recorded; peers get the positions.
            centerPos = find_pos[RandomUtil.instance.Int(0, find_pos.Count)];
#pragma warning restore RS0030
            GetGroupUnitPos(centerPos, find_pos, group, groupUnitPos, seekerTag, searchDepth + 1);
        }
    }

    /// <summary>A player deploys a group. False, and no unit is created, when there is no room for all.</summary>
    public bool CreateGroupUnit(
        int unit_id, int groupid, Vector3 center_pos, Vector3[] groupUnitPos, OrvUnitBonus? bonus)
    {
        if (PlaceGroup(groupid, center_pos, groupUnitPos, out OrvUnitGroupData? group) is not { } places ||
            UnitTableData?.GetData(unit_id) is null)
            return false;
        string tag = GroupTag(group!);
        OrvRecordMgr record = mRoot.RecordMgr;
        Vector3 direction = record.AsRecorded(GetAttackDirection(0).To3D(0));
        float born = record.AsRecorded(group!._UnitBornTime);
        for (int i = 0; i < places.Count; i++)
        {
            Vector3 position = record.AsRecorded(places[i]);
            OrvUnit unit = CreateUnitParam().UnitData(unit_id).Bonus(bonus).Pos(position).Dir(direction)
                .Teamid(PlayerTeam).Tag(tag).Born(born).InitalState(BornState).GenerateUnit()!;
            unit.usePopulation = true;
            Guard.Raise(PlayerCreateHandle, unit, static (listener, unit) => listener(unit, unit.Tag));
            if (i == 0)
            {
                Guard.Raise(
                    PlayerCreateGroupHandle, (unit, places.Count), static (listener, told) => listener(told.unit, told.Count, told.unit.Tag));
            }
            unit.Active();
            CollectorMgr?.AddPlayerCreateUnitHP(unit.UnitAttribute.HP);
            CollectorMgr?.AddUnitCount(0, unit_id);
            record.RecordSoldier(unit_id, position, direction, PlayerTeam, tag, born, false, BornState);
        }
        return true;
    }

    /// <summary>The commands that deploy a group on every client; null when there is no room.</summary>
    public OrvRecordMgr.RedCommand[]? CreateGroupUnit2RedCmd(
        int unit_id, int groupid, Vector3 center_pos, Vector3[] groupUnitPos, OrvUnitBonus? bonus)
    {
        if (PlaceGroup(groupid, center_pos, groupUnitPos, out OrvUnitGroupData? group) is not { } places)
            return null;
        Vector3 direction = GetAttackDirection(0).To3D(0);
        return
        [
            .. places.Select(position => mRoot.RecordMgr.CreateRecordSoldier(
                unit_id, position, direction, PlayerTeam, GroupTag(group!), group!._UnitBornTime, false, BornState)),
        ];
    }

    /// <summary>Executes the commands from <see cref="CreateGroupUnit2RedCmd"/>; does nothing when a unit is unknown.</summary>
    public void CreateGroupUnit4RedCmd(OrvRecordMgr.RedCommand[]? cmds)
    {
        if (cmds is null || !mRoot.RecordMgr.CanPlay(cmds))
            return;
        foreach (OrvRecordMgr.RedCommand command in cmds)
            command.Play(mRoot);
    }

    /// <summary>Adds a unit that has come to this tick's message for the views.</summary>
    public OrvCreateUnitMsg.Command CollectAddMsg(
        int uid, int tableId, int teamId, Vector3 pos, Vector3 dir, OrvUnitType unitType, string tag, bool guideTarget)
    {
        OrvCreateUnitMsg.Command command = ObjectPool<OrvCreateUnitMsg.Command>.Claim();
        command.InsID = uid;
        command.TableID = tableId;
        command.TeamID = teamId;
        command.pos = pos;
        command.dir = dir;
        command.unitType = (int)unitType;
        command.unitTag = tag;
        command.guideTarget = guideTarget;
        mSer2CliMsg.AddCommands.Add(command);
        mSer2CliMsg.UnitCount = mUnits.Count;
        if (mRoot.IsTelling)
            mUntoldCount++;
        return command;
    }

    /// <summary>Adds a unit that has gone to this tick's message for the views.</summary>
    public void CollectDestroyMsg(int uid)
    {
        OrvCreateUnitMsg.Command command = ObjectPool<OrvCreateUnitMsg.Command>.Claim();
        command.InsID = uid;
        mSer2CliMsg.SubCommands.Add(command);
        mSer2CliMsg.UnitCount = mUnits.Count;
    }

    private static int BornState => OrvUAnimStateValue.State2Value(OrvUnitAnimState.SUAS_BORN);

    private OrvUnit AddUnit(UnitParam param)
    {
        OrvUnitData row = param.unitData!;
        CountSoldiers(param.teamid, 1);
        if (param.bonus is not null)
        {
            param.unitData = row = param.bonus.Apply2UnitData(row);
            CollectorMgr?.AddBonusDatas(row._unitTableId, param.bonus);
        }
        OrvUnit unit = Append();
        unit.InitUnit(GetValidUID(), row, this, param);
        CollectorMgr?.AddUnitData(row);
        CollectorMgr?.AddUnitCount(param.teamid, row._unitTableId);
        return unit;
    }

    private OrvUnit AddBuilding(UnitParam param)
    {
        OrvUnitDefenseData row = param.buildData!;
        OrvUnit unit = Append();
        unit.InitBuild(GetValidUID(), row, this, param);
        CollectorMgr?.AddDefenseData(row);
        CollectorMgr?.AddUnitCount(param.teamid, row._unitDefenseTableId);
        return unit;
    }

    private OrvUnit Append()
    {
        var unit = new OrvUnit();
        mUnits.Add(unit);
        return unit;
    }

    /// <summary>Announces a new unit to listeners and views.</summary>
    private void Announce(OrvUnit unit, UnitParam param)
    {
        unit.Tag = param.tag;
        unit.isGuideTarget = param.guideTarget;
        unit.UnitAttribute.MBornState = OrvUAnimStateValue.Value2State(param.initalState);
        CreateUnit4TeamCollect(unit, param.tag);
        Guard.Raise(CreateHandle, unit, static (listener, unit) => listener(unit, unit.Tag));
        // The unit may move up in the list before the message is read.
        unit.RefCmd = CollectAddMsg(
            unit.UID, param.data_id, param.teamid, param.pos, param.dir, unit.UnitType, param.tag, param.guideTarget);
    }

    /// <summary>A position for every member, or null.</summary>
    private List<Vector3>? PlaceGroup(
        int groupid, Vector3 center_pos, Vector3[] groupUnitPos, out OrvUnitGroupData? group)
    {
        group = mRoot.TableMgr.GetGroupData(groupid);
        List<Vector3> places = GetGroupUnitPosition(groupid, center_pos, groupUnitPos);
        return places.Count > 0 && places.Count == group?._UnitGroupNum ? places : null;
    }

    private string GroupTag(OrvUnitGroupData group) =>
        UnitTableData?.GetData(group._UnitGroupUnitId)?._unitTravelableTags ?? "";
}
