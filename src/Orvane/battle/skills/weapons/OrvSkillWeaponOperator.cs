using Engine;
using static Orvane.ReadyFaildResultType;

namespace Orvane;

/// <summary>
/// Runs one weapon of a unit. A launch takes charges from the clip and starts the cooldown; the shot leaves some way into
/// it. Only an empty clip is reloaded: one with too few charges for a launch stays as it is.
/// </summary>
public class OrvSkillWeaponOperator : IOrvSkillOperator
{
    private readonly OrvSkillWeaponData mWeaponData;
    private readonly OrvUnit? mUnit;
    private readonly OrvRoot mRoot;
    private int mCurClip;
    private bool mIsCoolDown;
    private fInt mCoolDownTime;
    private bool mIsReload;
    private fInt mReloadTime;

    /// <summary>The range that the weapon was last asked about; -1: never yet.</summary>
    private fInt mAttRange = -1;

    /// <summary>Who fires the shot that is about to leave; null once it has left.</summary>
    private OrvUnit? _unit;

    private OrvUnit? _targetUnit;
    private Vector3 _TargetPos;

    public OrvSkillWeaponOperator(OrvSkillWeaponData data, OrvEntity ent)
    {
        (mWeaponData, mUnit, mRoot) = (data, ent as OrvUnit, ent.Mgr!.GetRoot());
        Reset();
    }

    public OrvData GetData() => mWeaponData;

    public void Reset()
    {
        (mIsReload, mIsCoolDown, _unit, _targetUnit) = (false, false, null, null);
        (mCoolDownTime, mReloadTime) = (default, default);
        mCurClip = mWeaponData._wClip;
    }

    public bool isDone() => !mIsCoolDown && !mIsReload;

    public ReadyFaildResultType isReady(fInt range, int type, fInt attack_range)
    {
        ReadyFaildResultType answer =
            mIsCoolDown || mCurClip < mWeaponData._wShootModel ? RFRT_FAILD_CLIP : RFRT_SUCCEED;
        // The range of the previous query counts: every client must compute this the same.
        if (range > 0 && range > mAttRange * mAttRange)
            answer |= RFRT_FAILD_DIS;
        mAttRange = attack_range < 0 ? mWeaponData._wAttackRange : attack_range;
        if (type >= 0 && type != IOrvSkillOperator.ShootType)
            answer |= RFRT_FAILD_TYPE;
        return answer;
    }

    public void Update(fInt _dt)
    {
        if (mIsCoolDown)
            UpdateCD(_dt);
        if (!mIsCoolDown && mCurClip == 0 && mWeaponData._wReload != 0)
            UpdateReload(_dt);
    }

    public bool Launch(
        OrvUnit unit, Vector3 pos, Vector3 targetPos, Vector3 self_dir, int index, OrvUnit? targetUnit)
    {
        if (unit is not { IsGone: false })
            return false;
        (_unit, _targetUnit, _TargetPos) = (unit, targetUnit, targetPos);
        // Who is about to blow itself up can't be stopped any more.
        if (IsSelfDestruct)
            unit.UnitAttribute.IgnoreHurt = true;
        unit.UnitAttribute.UpdateSkillLuanch(index);
        mCurClip = Math.Max(mCurClip - mWeaponData._wShootModel, 0);
        (mIsCoolDown, mCoolDownTime) = (true, default);
        return true;
    }

    public void OnSelfdestruct(OrvUnit unit)
    {
        if (!IsSelfDestruct || mCurClip <= 0)
            return;
        // Vehicles blow up with no coefficient of their own.
        float coef = unit.UnitType == OrvUnitType.SUT_CARRIER ? 1 : SkillResult.WeaponCoef(unit);
        Fire(unit, unit.CurPos, fVector3.zero, null, coef);
    }

    private bool IsSelfDestruct => mWeaponData._wBulletType == (int)OrvSkillWeapon.BulletType.BT_SELFDESTRUCT;

    private void UpdateCD(fInt dt)
    {
        mCoolDownTime += dt;
        fInt whole = mWeaponData._wShootCD;
        bool isOver = mCoolDownTime >= whole;
        if (isOver || mCoolDownTime / whole >= mWeaponData._wLaunchPercent)
            LaunchSkill();
        if (isOver)
            (mIsCoolDown, mCoolDownTime) = (false, default);
    }

    private void UpdateReload(fInt dt)
    {
        if (!mIsReload && mUnit?.mSoldierAttribute is { } soldier)
            soldier.AdvancedAnimState = OrvUAnimStateValue.State2Value(OrvUnitAnimState.SUAS_RELOAD);
        mIsReload = true;
        mReloadTime += dt;
        if (mReloadTime < mWeaponData._wReload)
            return;
        mCurClip = mWeaponData._wClip;
        (mIsReload, mReloadTime) = (false, default);
    }

    /// <summary>The shot leaves, unless it has left or its unit is gone.</summary>
    private void LaunchSkill()
    {
        if (_unit is not { IsGone: false } unit)
            return;
        bool turnsItsGun = unit.UnitType == OrvUnitType.SUT_CARRIER;
        fVector3 ahead = turnsItsGun ? unit.mTargetDir : unit.mCurDir;
        fVector3 left = turnsItsGun ? unit.mTargetLeftDir : unit.mCurLeftDir;
        fVector3 muzzle = unit.CurPos + ahead * (fInt)mWeaponData._wOffsetZ + left * (fInt)mWeaponData._wOffsetX;
        muzzle.y += mWeaponData._wOffsetY;
        OrvSkill shot = Fire(unit, muzzle, _TargetPos, _targetUnit, SkillResult.WeaponCoef(unit));
        shot.ExtraMaxWeaponDis = mAttRange;
        (_unit, _targetUnit) = (null, null);
    }

    private OrvSkill Fire(OrvUnit unit, fVector3 from, fVector3 to, OrvUnit? target, float coef)
    {
        OrvSkill.skillParam param = ObjectPool<OrvSkill.skillParam>.Claim();
        (param.curPos, param.targetPos) = (from, to);
        (param.data, param.originator, param.target) = (mWeaponData, unit, target);
        (param.weaponAntiDefense, param.attackWeaponCoef) = (mWeaponData._wAntiDefense, (float)(fInt)coef);
        (param.damageType, param.inheritDamage) = (mWeaponData._wDamageType, unit._InheritDamage);
        OrvSkill shot = mRoot.SkillMgr.CreateSkill((int)mWeaponData.id, param);
        ObjectPool<OrvSkill.skillParam>.Release(param);
        mRoot.SkillMgr.CollectorMgr?.AddSkillWeaponData(mWeaponData);
        return shot;
    }
}
