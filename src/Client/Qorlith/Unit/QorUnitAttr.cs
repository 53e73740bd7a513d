namespace Qorlith;

/// <summary>What scripts may know of a unit through its view.</summary>
public class QorUnitAttr
{
    public int TeamId { get; set; }
    public int HP { get; set; }
    public int MaxHP { get; set; }
}
