namespace Orvane.Unit;

/// <summary>Decides which colliders a search in the battle's spaces keeps, and gives those their weight.</summary>
public class SearchFiltFunc(OrvUnitFilter? filter = null)
{
    private protected readonly OrvUnitFilter mFilter = filter!;
    private protected OrvUnitFilter.OrvUnitFiltParam mParam = null!;

    /// <summary>The teams to search; null: only <see cref="TeamID"/>. Valid until the space list is asked again.</summary>
    public List<int>? EnemyTeamIDs { get; private set; }

    public int TeamID { get; private set; }

    public virtual void Init(OrvUnitFilter.OrvUnitFiltParam para)
    {
        mParam = para;
        TeamID = para.TargetTeamID;
        EnemyTeamIDs = null;
        if (!para.AllUnit && !para.FiltEnemy)
            return;
        List<int> teams = mFilter.Spaces.GetEnemyTeamID(para.AllUnit ? OrvUnit.CommonEnemyTeamTag : TeamID);
        EnemyTeamIDs = teams.Count > 0 ? teams : null;
    }

    public virtual bool SearchFiltCollider(OrvCollider collidable) => false;

    public virtual void Clear() => mParam = null!;

    /// <summary>Whether the unit is on the wanted side.</summary>
    private protected bool IsWantedTeam(OrvUnit unit) =>
        mParam.AllUnit ||
        (mParam.FiltEnemy ? unit.isEnemy(mParam.TargetTeamID) : unit.isFriend(mParam.TargetTeamID));

    private protected bool IsWantedType(OrvUnit unit) =>
        mParam.SearchType == OrvUnitType.SUT_NIL || (unit.UnitType & ~mParam.SearchType) == 0;

    private protected bool IsWantedClass(OrvUnit unit)
    {
        if (mParam.UnitFiltIgnoreTypes is null && mParam.UnitFiltTypes is null)
            return true;
        int type = unit.UnitAttribute.GetAttType();
        return mParam.UnitFiltIgnoreTypes?.Contains(type) != true && mParam.UnitFiltTypes?.Contains(type) != false;
    }

    /// <summary>Whether the searching unit faces the other one closely enough.</summary>
    private protected static bool IsInAngle(OrvUnit source, OrvUnit unit, fInt angle)
    {
        fVector3 way = unit.CurPos - source.CurPos;
        way.y = default;
        return fVector3.InAngle(source.mCurDir, way.normalized, angle);
    }

    /// <summary>How little the searching unit wants the other one: its distance, changed by its liking.</summary>
    private protected static fInt WeightOf(OrvUnit source, OrvUnit unit, fInt distance) => OrvAttackWeight.CalAttWeight(
        distance, source.UnitAttribute.GetAttackWeight(), unit.UnitAttribute.GetAttType());
}
