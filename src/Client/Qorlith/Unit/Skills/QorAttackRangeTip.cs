namespace Qorlith;

/// <summary>Marks the part of an effect that shows where it will strike.</summary>
public class QorAttackRangeTip : Component
{
    public MeshRenderer? RangeRenderer;
}
