namespace Orvane.Unit;

/// <summary>For the choice of a unit to attack: buildings that only stand in the way don't count.</summary>
public class SearchFiltUnitFunc(OrvUnitFilter filter) : SearchFiltFunc(filter)
{
    public override bool SearchFiltCollider(OrvCollider collidable)
    {
        if (collidable.HoldObj is not { } unit || !mFilter.JudgeFirst(unit))
            return false;
        OrvUnitAttribute attribute = unit.UnitAttribute;
        if (attribute.mEnableBornState || attribute.mIsDead || unit.CanntBeAttacked() || IsObstacle(attribute.GetAttType()))
            return false;
        if (mParam.Source is { } source && !Weigh(source, unit, collidable) || !IsWantedTeam(unit))
            return false;
        // Who asks for a tag takes any type of unit that bears it.
        return mParam.UnitFiltTag.Length > 0
            ? unit.Tag == mParam.UnitFiltTag
            : IsWantedType(unit) && IsWantedClass(unit);
    }

    private static bool IsObstacle(int type) =>
        type == OrvUnitFilter.IgnoreFilt_shield || type == OrvUnitFilter.IgnoreFilt_barrier ||
        type == OrvUnitFilter.IgnoreFilt_mine;

    private bool Weigh(OrvUnit source, OrvUnit unit, OrvCollider collidable)
    {
        if (unit == source || mParam.ActiceFiltRange && !IsInAngle(source, unit, mParam.FiltAngle))
            return false;
        fInt distance = OrvUnitFilter.SquaredDistance(source, unit);
        if (distance < mParam.SqrMixRange)
            return false;
        collidable.Weight = WeightOf(source, unit, distance);
        return collidable.Weight > 0;
    }
}
