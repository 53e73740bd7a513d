using Engine;

namespace Orvane.Battle;

/// <summary>
/// A battle against a level: its time, its player and what enemies leave behind. Views and scripts act through it.
/// </summary>
public class OrvBattle : OrvManager
{
    public OrvBattleStartInfo? startInfo;
    public OrvBattleInfo battleInfo = new();

    private readonly List<OrvPlayer> playerList = [];
    private readonly OrvBattleUpdateMsg msg = new();

    public OrvBattleStatus Status { get; private set; }

    /// <summary>Seconds since the title has gone.</summary>
    public float ElapsedTime => battleInfo.battleData is { } row ? row.time - battleInfo.leftTime : 0;

    /// <summary>
    /// A duel: another client computes the same battle, and is team 1 to itself as this one is here. So nothing may count that
    /// only one of them knows, and what concerns both sides is decided alike on either.
    /// </summary>
    internal bool IsLockStep => startInfo is { isPvpBattle: true };

    public OrvCollectorMgr? CollectorMgr => field ??= mRoot?.GetMgr<OrvCollectorMgr>();

    public OrvRoot GetRoot() => mRoot;

    /// <summary>Null before the start.</summary>
    public OrvPlayer? GetOrvPlayer() => playerList.Count > 0 ? playerList[0] : null;

    public override void Start()
    {
        OrvUnitMgr.DeleteHandle += OnUnitDelete;
        OrvUnitMgr.PlayerCreateGroupHandle += OnGroupCreate;
    }

    /// <summary>The countdown. What happens at its end is for the level's events to say.</summary>
    public override void RUpdate(float _dt)
    {
        if (Status != OrvBattleStatus.InProgress || battleInfo.leftTime <= 0)
            return;
        battleInfo.leftTime = Math.Max(battleInfo.leftTime - _dt, 0);
        int left = (int)battleInfo.leftTime, passed = battleInfo.leftSecond - left;
        if (passed == 0)
            return;
        battleInfo.leftSecond = left;
        foreach (OrvPlayer player in playerList)
            player.OnSecondUpdate(passed);
        msg.leftSecond = left;
        mRoot.Orv2Qor.Collect(msg);
    }

    public override void RLateUpdate(float _dt)
    {
        foreach (OrvPlayer player in playerList)
            player.RLateUpdate(_dt);
    }

    public override void ClearMsg()
    {
        foreach (OrvPlayer player in playerList)
            player.ClearMsg();
    }

    /// <summary>Comes before the root's start: units ask for its bonuses.</summary>
    /// <exception cref="ArgumentException">There is no such battle. Nothing has changed then.</exception>
    public void StartBattle(OrvBattleStartInfo info)
    {
        OrvBattleData row = mRoot.TableMgr.GetBattleData(info.battleId) ??
            throw new ArgumentException($"The tables have no battle {info.battleId}.", nameof(info));
        startInfo = info;
        mRoot.SpaceList.IsSecondTeamFirst = IsLockStep && GetPVPTeam(OrvUnitMgr.PlayerTeam) != OrvUnitMgr.PlayerTeam;
        battleInfo.battleData = row;
        (battleInfo.leftTime, battleInfo.leftSecond) = (row.time, row.time);
        battleInfo.selectedArmyList = info.selectedArmyList;
        battleInfo.heroInfoList = info.heroInfoList;
        var player = new OrvPlayer();
        player.Init(this);
        playerList.Add(player);
        if (info.dropInfo is not null)
        {
            battleInfo.dropInfoList = [];
            foreach (var monster in info.dropInfo.drop)
            {
                if (monster.drop is not null)
                    battleInfo.dropInfoList.TryAdd(monster.monsterID, monster.drop);
            }
        }
        Status = OrvBattleStatus.None;
    }

    public void OnSceneLoadFinished()
    {
        Status = OrvBattleStatus.Title;
        foreach (OrvPlayer player in playerList)
            player.OnSceneLoadFinished();
    }

    public void OnTitleFinished()
    {
        ChangeStatus(OrvBattleStatus.InProgress);
        foreach (OrvPlayer player in playerList)
            player.OnBattleStatusChanged();
    }

    public void ChangeStatus(OrvBattleStatus status)
    {
        if (Status == status)
            return;
        Status = status;
        SendStatus();
    }

    /// <summary>
    /// The team as the local player's opponent sees it, when the two swap sides. In a duel their allies go with them.
    /// </summary>
    public int GetPVPTeam(int team) =>
        startInfo?.pvpTeamID is null or 0 or 1 || team > 9 && !IsLockStep ? team : OtherSide(team);

    /// <summary>Swaps teams 1 and 2, and their allies, who have the same last digit.</summary>
    internal static int OtherSide(int team) => (team % 10) switch
    {
        OrvUnitMgr.PlayerTeam => team + 1,
        OrvUnitMgr.EnemyTeam => team - 1,
        _ => team,
    };

    public void RequestCast(int castIndex, Vector3 targetPos) => GetOrvPlayer()?.RequestCast(castIndex, targetPos);

    /// <summary>The cast as a command string that every client plays alike; null when there is no such skill.</summary>
    public string? RequestCast2RedCmd(int castIndex, Vector3 targetPos) =>
        GetOrvPlayer()?.RequestCast2RedCmd(castIndex, targetPos) is { } commands
            ? mRoot.RecordMgr.RedCmd2Str(commands)
            : null;

    public void RequestCast4RedCmd(string str) => GetOrvPlayer()?.RequestCast4RedCmd(mRoot.RecordMgr.Str2RedCmd(str));

    public void SetBullet(int value) => GetOrvPlayer()?.SetCurrentBullet(value);

    public void SetEnergy(int value) => GetOrvPlayer()?.SetCurrentEnergy(value);

    public void SetMaxPopulation(int value) => GetOrvPlayer()?.SetMaxPopulation(value);

    public void SetSkillCooldown(int index, float value) => GetOrvPlayer()?.SetSkillCooldown(index, value);

    public void SetArmyCooldown(int index, float value) => GetOrvPlayer()?.SetArmyCooldown(index, value);

    public void SetAllSkillCooldown(float value) => GetOrvPlayer()?.SetAllSkillCooldown(value);

    public void SetAllArmyCooldown(float value) => GetOrvPlayer()?.SetAllArmyCooldown(value);

    public void SetAllCooldown(float value) => GetOrvPlayer()?.SetAllCooldown(value);

    public void SetNoCooldown()
    {
        if (GetOrvPlayer() is not { } player)
            return;
        player.groupCooldown = 0;
        player.SetAllCooldown(0);
    }

    public void SetInvincible(int teamId, bool enable) => mRoot.UnitMgr.SetInvincible(teamId, enable);

    /// <summary>The player has unlocked a better row of an army.</summary>
    public void SetAmryMaxID(int baseId, int maxId) => GetOrvPlayer()?.MaxArmyID.AddArmyID(baseId, maxId);

    /// <summary>
    /// The best row of an army that the player has; an army of others is its own row, and in a duel everybody's.
    /// </summary>
    public int GetArmyMaxID(int baseId) => IsLockStep ? baseId : GetOrvPlayer()?.MaxArmyID.GetMaxArmyID(baseId) ?? baseId;

    /// <summary>The player pays for a group.</summary>
    /// <param name="unit">The first of it.</param>
    public void OnGroupCreate(OrvUnit unit, int count, string tag)
    {
        if (GetOrvPlayer() is not { } player || !IsOurs(unit) || unit.uTeamId != OrvUnitMgr.PlayerTeam ||
            unit.Data is not OrvUnitData row)
            return;
        int cost = count * row._unitNeedBullet;
        CollectorMgr?.AddCostBullet(cost);
        player.DecreaseBullet(cost);
    }

    /// <summary>Enemies may leave something behind.</summary>
    public void OnUnitDelete(OrvUnit unit, string tag)
    {
        if (IsOurs(unit) && unit.uTeamId % 10 == OrvUnitMgr.EnemyTeam)
            GetOrvPlayer()?.OnUnitDelete(unit, tag);
    }

    internal void SendStatus() => mRoot.Orv2Qor.Collect(new OrvBattleStatusMsg { status = Status });

    /// <summary>Battles on one thread receive one another's unit events.</summary>
    private bool IsOurs(OrvUnit unit) => unit.UnitMgr == mRoot.UnitMgr;
}
