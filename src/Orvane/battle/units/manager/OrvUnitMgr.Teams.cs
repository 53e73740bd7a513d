namespace Orvane.Unit;

/// <summary>What units of a team have in common: their research, and a fire that all aim at marked targets.</summary>
public partial class OrvUnitMgr
{
    private const int TeamDigits = 10;
    private const int None = -1;

    private static readonly fInt Percent = 0.01f;

    private readonly Dictionary<int, List<OrvUnit>> teams = [];
    private readonly OrvUnitDefenseCoef enemyCoef = new();
    private readonly OrvUnitDefenseCoef sharedCoef = new();
    private readonly OrvUnitDefenseCoef thirdCoef = new();
    private bool mEnterPointFireState;
    private bool mNeedUpdatePointFireState;
    private int mNeedClearBuffType = None;
    private int mSoureTeamId = None;

    /// <summary>Whom a team's point fire is aimed at.</summary>
    public List<OrvUnit> PointFireTargets { get; } = [];

    /// <summary>
    /// Team 2 has a record of its own, all others share one. In a duel third teams don't share the player's research: to the
    /// opponent it would be another's.
    /// </summary>
    public OrvUnitDefenseCoef GetCoef(int teamID) => teamID == EnemyTeam ? enemyCoef
        : teamID != PlayerTeam && mRoot.Battle.IsLockStep ? thirdCoef
        : sharedCoef;

    /// <summary>Factor on the damage that one team does to another.</summary>
    public fInt CalCoef(int source_teamID, int target_teamID)
    {
        OrvUnitDefenseCoef source = GetCoef(source_teamID), target = GetCoef(target_teamID);
        fInt bonus = 1 + (fInt)source.DamageBonuses1013 * Percent + (fInt)source.DamageBonuses1022 * Percent;
        fInt reduction = 1 + (fInt)target.DamageReduction1021 * Percent + (fInt)target.DamageReduction1023 * Percent;
        return bonus / reduction;
    }

    /// <summary>The units that came with this last digit in their team.</summary>
    public List<OrvUnit>? GetTeamTagFromTeamCollect(int teamid) => teams.GetValueOrDefault(teamid);

    /// <summary>Files a unit under the last digit of its team.</summary>
    public void CreateUnit4TeamCollect(OrvUnit unit, string tag)
    {
        int digit = unit.uTeamId % TeamDigits;
        if (!teams.TryGetValue(digit, out List<OrvUnit>? team))
            teams.Add(digit, team = []);
        team.Add(unit);
    }

    /// <summary>Takes a unit out of the team that it came with, also while a buff has turned it.</summary>
    public void DeleteUnit4TeamCollect(OrvUnit unit, string tag) =>
        GetTeamTagFromTeamCollect(unit.UnitAttribute.mTeamID % TeamDigits)?.Remove(unit);

    /// <summary>The units of a team get a buff and attack only marked targets, while there are any.</summary>
    public void StartPointFireState(
        int teamId, int buff_id, float weaponAntiDefense, float attackWeaponCoef, int damageType)
    {
        if (GetTeamTagFromTeamCollect(teamId) is not { } team)
            return;
        ClearPointFireState();
        mSoureTeamId = teamId;
        mEnterPointFireState = true;
        foreach (OrvUnit unit in team)
        {
            if (unit.uTeamId < OrvUnit.CommonEnemyTeamTag)
                mNeedClearBuffType = mRoot.SkillMgr.CreateBuff(
                    buff_id, unit, weaponAntiDefense, attackWeaponCoef, damageType, 0, -1);
        }
    }

    public void AddPointFireTarget(OrvUnit unit)
    {
        if (!mEnterPointFireState)
            return;
        PointFireTargets.Add(unit);
        mNeedUpdatePointFireState = true;
    }

    public void RemovePointFireTarget(OrvUnit unit)
    {
        if (mEnterPointFireState)
            PointFireTargets.Remove(unit);
    }

    public void ClearPointFireState()
    {
        if (!mEnterPointFireState)
            return;
        foreach (OrvUnit target in PointFireTargets)
            target.UnitAttribute._ResetPointFileTargetState();
        PointFireTargets.Clear();
        (mEnterPointFireState, mNeedUpdatePointFireState) = (false, false);
        if (mSoureTeamId >= 0 && mNeedClearBuffType >= 0)
        {
            foreach (OrvUnit unit in GetTeamTagFromTeamCollect(mSoureTeamId) ?? [])
            {
                unit.UnitAttribute.ClearBuff(mNeedClearBuffType);
                unit.UnitAttribute.EnemyTarget = null;
            }
        }
        (mNeedClearBuffType, mSoureTeamId) = (None, None);
    }

    private void UpdatePointFireState()
    {
        if (!mEnterPointFireState || !mNeedUpdatePointFireState)
            return;
        PointFireTargets.RemoveAll(target => target.IsGone);
        if (PointFireTargets.Count == 0)
            ClearPointFireState();
    }
}
