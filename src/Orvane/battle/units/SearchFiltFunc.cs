namespace Orvane.Unit;

/// <summary>Decides which colliders a search in the battle's spaces keeps.</summary>
public class SearchFiltFunc
{
    public virtual bool SearchFiltCollider(OrvCollider collider) => false;
}
