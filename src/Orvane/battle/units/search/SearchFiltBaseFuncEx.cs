namespace Orvane.Unit;

/// <summary>As its base, for some classes of units only.</summary>
public class SearchFiltBaseFuncEx(OrvUnitFilter filter) : SearchFiltBaseFunc(filter)
{
    public override bool SearchFiltCollider(OrvCollider collidable) =>
        base.SearchFiltCollider(collidable) && IsWantedClass(collidable.HoldObj!);
}
