namespace Qorlith;

/// <summary>Marks a place of cover in a level's scene: where its object stands and looks.</summary>
public class QorSlotTag : Component
{
    public OrvSlotNode ToSlotNode() => new() { Pos = Owner.Position, Forward = Owner.Forward };
}
