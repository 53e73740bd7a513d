using Engine;

namespace Orvane.Unit;

/// <summary>The attribute of soldiers and carriers: what moves, takes cover and staggers.</summary>
public class OrvSoldierAttribute : OrvUnitAttribute
{
    /// <summary>Shown over the other animation; -1 for none.</summary>
    public int AdvancedAnimState = -1;

    /// <summary>Braced for the fight. Soldiers fire only then.</summary>
    public bool mIsStandby;

    public bool AttackState;

    /// <summary>Marching, not fighting.</summary>
    public bool mNormalState = true;

    /// <summary>The group of points that the soldier walks to; -1 for none.</summary>
    public int mTargetPathIndex = -1;

    public fVector3 mTargetPathPosition;

    public OrvSoldierAttribute(OrvUnit unit, UnitParam param) : base(unit, param)
    {
    }

    public OrvUnitData UnitData => (OrvUnitData)mUnit.Data!;
    public OrvUnitMove? Mover => throw new NotImplementedException();
    public float UnitAttributeMaxHp => throw new NotImplementedException();
    public float UnitAttributeDefense => throw new NotImplementedException();
    public float UnitAttributeWeaponCoef => throw new NotImplementedException();
    public bool IsStandby => mIsStandby;
    public float StandbyDuration => throw new NotImplementedException();
    public bool NormalState => mNormalState;

    /// <summary>In cover, or on the way to it.</summary>
    public bool isShieldState => throw new NotImplementedException();

    public int TargetPath
    {
        get => mTargetPathIndex;
        set => mTargetPathIndex = value;
    }

    public fVector3 TargetPathPosition
    {
        get => mTargetPathPosition;
        set => mTargetPathPosition = value;
    }

    public void StopMove() => throw new NotImplementedException();

    public void Move2Point(fVector3 position) => throw new NotImplementedException();

    /// <summary>Whom the soldier faces while it stands.</summary>
    public void SetAttackTarget(OrvUnit? target) => throw new NotImplementedException();

    public bool HasReachEnd() => throw new NotImplementedException();

    public void ResetStandby() => throw new NotImplementedException();

    public void Break() => throw new NotImplementedException();

    /// <summary>Gives the soldier cover in a building, or, without one, takes it away.</summary>
    public void SetShielder(OrvUnit? unit, OrvSlotNode? node, int buff_id) => throw new NotImplementedException();

    /// <summary>The soldier leaves its cover.</summary>
    public void ExitShield() => throw new NotImplementedException();

    public void ExitShieldState() => throw new NotImplementedException();
}
