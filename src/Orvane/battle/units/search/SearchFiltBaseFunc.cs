/*
 * Judges one collider at a time between Init and Clear: the unit's state comes first, then Weigh
 * stores the weight that NearestComparer sorts by, then team and type decide.
 */
namespace Orvane.Unit;

/// <summary>For shots, explosions and quick looks around.</summary>
public class SearchFiltBaseFunc(OrvUnitFilter filter) : SearchFiltFunc(filter)
{
    public override bool SearchFiltCollider(OrvCollider collidable)
    {
        if (collidable.HoldObj is not { } unit || !mFilter.JudgeFirst(unit) || collidable.Hight < mParam.Hight)
            return false;
        OrvUnitAttribute attribute = unit.UnitAttribute;
        if (attribute.mEnableBornState || attribute.mIsDead ||
            attribute.TeamID == mFilter.Mgr.IgnoreFilterTeamID || unit.CanntBeAttacked())
            return false;
        // Without a source Weigh is skipped, so neither angle nor minimum range is checked.
        return (mParam.Source is not { } source || Weigh(source, unit, collidable)) &&
            IsWantedTeam(unit) && IsWantedType(unit);
    }

    private bool Weigh(OrvUnit source, OrvUnit unit, OrvCollider collidable)
    {
        if (unit == source)
            return false;
        // Stored before the checks below, so a collider they reject has its weight changed too.
        collidable.Weight = WeightOf(source, unit, OrvUnitFilter.SquaredDistance(source, unit));
        return collidable.Weight > 0 &&
            (!mParam.ActiceFiltRange || IsInAngle(source, unit, mParam.FiltAngle)) &&
            collidable.Weight >= mParam.SqrMixRange;
    }
}
