/*
 * Adds up update time until Data.Time is reached, then acts a single time. Units that join the
 * team later get no buff from it.
 */
namespace Orvane;

/// <summary>Gives the units that a team has at some time a buff.</summary>
public class ELA_AddBuff(OrvAIer aier, OrvAIBase? data) : OrvEventBase<OrvAddBuffEvent>(aier, data)
{
    private bool isFirst = true;
    private float curcount;

    protected override void OnUpdateEvent(float _dt)
    {
        if (!isFirst)
            return;
        curcount += _dt;
        if (curcount < Data.Time)
            return;
        isFirst = false;
        int team = Root.Battle.GetPVPTeam((int)Data.TeamId);
        // A team without a collection counts as empty.
        foreach (OrvUnit unit in Root.UnitMgr.GetTeamTagFromTeamCollect(team) ?? [])
            Root.SkillMgr.CreateBuff((int)Data.BuffId, unit, 0, 0, 0, 0, -1);
    }
}
