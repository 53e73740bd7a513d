namespace Orvane;

/// <summary>The ground that a unit or building takes up, as the battle's spaces file it.</summary>
public class OrvCollider
{
    /// <summary>A field, not a property: it is moved and compared in place.</summary>
    public OrvQuadRect Bound;

    /// <summary>Sort key of the search that looks at the collider; the spaces leave it alone.</summary>
    public fInt Weight;

    /// <summary>-1 as long as the owner sets none.</summary>
    public fInt Hight = -1;

    public bool isShield;

    public OrvCollider()
    {
    }

    public OrvCollider(fInt x, fInt y, fInt w, fInt h) => Bound = new(x, y, w, h);

    public OrvCollider(in OrvQuadRect rect) => Bound = rect;

    /// <summary>The unit or building that the collider belongs to.</summary>
    public OrvUnit? HoldObj { get; set; }

    public void UpdatePos(fInt x, fInt y) => Bound.SetPos(x, y);
}
