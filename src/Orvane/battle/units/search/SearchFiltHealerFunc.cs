/*
 * Judges one collider at a time for the healer searches, and Weigh stores the weight their results
 * are sorted by. Of the parameters its checks read only source, type and minimum range, so an
 * angle, height, class or tag has no effect here.
 */
namespace Orvane.Unit;

/// <summary>For the choice of a unit to heal, whatever the team: only a team's own space is searched.</summary>
public class SearchFiltHealerFunc(OrvUnitFilter filter) : SearchFiltFunc(filter)
{
    public override bool SearchFiltCollider(OrvCollider collidable)
    {
        if (collidable.HoldObj is not { } unit || !mFilter.JudgeFirst(unit))
            return false;
        OrvUnitAttribute attribute = unit.UnitAttribute;
        if (attribute.mEnableBornState || attribute.mIsDead || attribute.IsGood ||
            attribute.TeamID == mFilter.Mgr.IgnoreFilterTeamID || unit.CanntBeAttacked())
            return false;
        return (mParam.Source is not { } source || Weigh(source, unit, collidable)) && IsWantedType(unit);
    }

    private bool Weigh(OrvUnit source, OrvUnit unit, OrvCollider collidable)
    {
        if (unit == source)
            return false;
        collidable.Weight = WeightOf(source, unit, OrvUnitFilter.SquaredDistance(source, unit));
        // A weight of 0 or less rules the unit out even without a minimum range.
        return collidable.Weight > 0 && collidable.Weight >= mParam.SqrMixRange;
    }
}
