namespace Orvane.Unit;

/// <summary>For the choice of a building that gives cover: it must stand in front of the searching soldier.</summary>
public class SearchFiltBlindageFunc(OrvUnitFilter filter) : SearchFiltFunc(filter)
{
    private static readonly fInt InFront = 60;

    public override bool SearchFiltCollider(OrvCollider collidable)
    {
        if (collidable.HoldObj is not { } unit || !mFilter.JudgeFirst(unit))
            return false;
        if (unit.UnitType != OrvUnitType.SUT_BUILD || unit.UnitAttribute.mEnableBornState || unit.UnitAttribute.mIsDead ||
            !IsWantedTeam(unit))
            return false;
        if (mParam.Source is not { } source || source.UnitType == OrvUnitType.SUT_BUILD)
            return false;
        collidable.Weight = OrvUnitFilter.SquaredDistance(source, unit);
        return IsInAngle(source, unit, InFront);
    }
}
