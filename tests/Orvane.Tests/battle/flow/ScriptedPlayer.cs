using Engine;

namespace Orvane.Tests.Battle.Flow;

/// <summary>
/// Sends armies in turn, each as soon as there are bullets for it, and casts the first skill at the foremost enemy whenever
/// it can.
/// </summary>
internal sealed class ScriptedPlayer(BattleField battle, params int[] armies)
{
    private static readonly Vector3 position = new(12.346f, 0, 20.123f);
    private static readonly Vector3[] formation = [new(0, 0, 0), new(1, 0, 1), new(1, 0, -1), new(-1, 0, 1), new(-1, 0, -1)];

    private int next;

    private OrvPlayer Player => battle.Root.Battle.GetOrvPlayer()!;

    /// <summary>Comes between two ticks.</summary>
    public void Act()
    {
        if (armies.Length > 0)
            Deploy(battle.Root.TableMgr.GetUnitData(armies[next % armies.Length])!);
        if (Player.playerInfo.skillInfoList is [var skill, ..] && skill.cooldown >= skill.totalCooldown &&
            Player.playerInfo.currentEnergy >= skill.skillData.cost && ForemostEnemy() is { } enemy)
            battle.Root.Battle.RequestCast(0, enemy.CurPosV3);
    }

    private void Deploy(OrvUnitData unit)
    {
        if (battle.Root.TableMgr.GetGroupData(unit._unitArmyType) is not { } group)
            return;
        if (Player.playerInfo.CurrentBulletCount >= group._UnitGroupNum * unit._unitNeedBullet &&
            battle.Units.CreateGroupUnit((int)unit.id, (int)group.id, position, formation, null))
            next++;
    }

    private OrvUnit? ForemostEnemy() => Enumerable.Range(0, battle.Units.UnitCount).Select(battle.Units.GetUnit)
        .Where(unit => unit!.uTeamId == OrvUnitMgr.EnemyTeam && unit.UnitType != OrvUnitType.SUT_BUILD)
        .MinBy(unit => unit!.CurPos.x);
}
