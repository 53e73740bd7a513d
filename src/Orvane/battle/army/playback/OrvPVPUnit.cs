using Engine;

namespace Orvane.SLGPVP;

/// <summary>Moves a figure of an army battle: it runs while it slides, and faces the enemy again at rest.</summary>
public class OrvPVPUnit(OrvGridMap map, int size, OrvUnit unit) : OrvGridMover(map, size)
{
    /// <summary>Where the unit looks at rest.</summary>
    private Vector3 mAttackDir;

    protected override Vector3 Position
    {
        get => unit.CurPosV3;
        set => unit.CurPos = value;
    }

    protected override bool HasArrived(int targetX, int targetY) => GriObj.Covers(targetX, targetY);

    protected override bool StopsBefore(uint cell) => cell == OrvGridMap.Obstacle;

    protected override void OnPlaced() => mAttackDir = unit.CurDir;

    protected override void OnSliding(bool isSliding)
    {
        if (isSliding)
            unit.UnitAttribute.AnimState = OrvUAnimStateValue.State2Value(OrvUnitAnimState.SUAS_RUN);
        else
            unit.UnitAttribute.AnimStateToIdle(OrvUnitAnimState.SUAS_None);
    }

    protected override void Face(Vector3? way) => unit.SetCurDir(way ?? mAttackDir, true);
}
