using Engine;

namespace Orvane.SLGPVP;

/// <summary>One unit that stands for a share of a shown phalanx.</summary>
internal sealed class OrvBattFigure(OrvUnit unit)
{
    private const float TurnedDegrees = 0.5f;

    /// <summary>A carrier rotates by this fraction of the remaining angle in each update.</summary>
    private const float TurnPart = 0.4f;

    public OrvUnit Unit => unit;

    /// <summary>Null for machine-gun towers, and for units that found no room.</summary>
    public OrvPVPUnit? Mover;

    public OrvBattPhalanx.UnitState State;

    /// <summary>Seconds until the figure takes its standby pose; null for never.</summary>
    public float? StandbyDelay;

    /// <summary>Seconds until the figure aims again.</summary>
    public float AimTime;

    public Vector3 AimPoint;

    /// <summary>Whom the figure fires at during an attack.</summary>
    public OrvUnit? Target;

    /// <summary>Seconds until its first shot of an attack.</summary>
    public float AttackDelay;

    /// <summary>Turns towards a direction. False while a carrier is still turning: it can't fire yet.</summary>
    public bool Face(Vector3 direction)
    {
        if (unit.UnitType == OrvUnitType.SUT_SOLDIER)
            unit.SetCurDir(direction, false);
        if (unit.UnitType != OrvUnitType.SUT_CARRIER)
            return true;
        Vector3 facing = unit.TargetDir;
        bool turned = Vector3.Angle(facing, direction) < TurnedDegrees;
        unit.SetTargetDir(turned ? direction : facing + (direction.Normalized - facing) * TurnPart, false);
        return turned;
    }

    /// <summary>Fires one weapon.</summary>
    public void Launch(int weapon, Vector3 position, OrvUnit? target)
    {
        unit.UnitAttribute.SkillOperators[weapon].Launch(unit, unit.CurPosV3, position, unit.TargetDir, weapon, target);
        Mover?.Stop();
        Pose(OrvUnitAnimState.SUAS_ATTACK);
    }

    public void Pose(OrvUnitAnimState state) =>
        unit.SoldierAttribute?.AdvancedAnimState = OrvUAnimStateValue.State2Value(state);

    /// <summary>The unit dies in its next tick.</summary>
    public void Kill()
    {
        unit.UnitAttribute.SetHp(0);
        Mover?.Destroy();
    }
}
