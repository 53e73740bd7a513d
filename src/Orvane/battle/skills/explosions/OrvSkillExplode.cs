namespace Orvane;

/// <summary>
/// Hits the units in a square, once or again and again, after a delay if the row has one. Special effects work when it
/// starts, at each hit or when it ends.
/// </summary>
public partial class OrvSkillExplode : OrvSkillBehaviour<OrvSkillExplode, OrvSkillExplodeData>
{
    private const int HitsFriends = 1;
    private const int HitsAll = 2;

    private readonly OrvUnitFilter.OrvUnitFiltParam mFiltParam = new();
    private bool mNeedCheckHurt;
    private bool mActive;
    private fInt mTime;
    private fInt mIntervalTime;
    private fInt mDelayTime;

    public override void OnEnable()
    {
        base.OnEnable();
        (mNeedCheckHurt, mActive) = (true, false);
        (mTime, mIntervalTime, mDelayTime) = (default, default, default);
        mSkill.Size = Data._wDamageRadius;
        if (mSkill.DamageType < 0)
            mSkill.DamageType = Data._wDamageType;
        StartEffect();
    }

    public override void OnDisable() => EndEffect();

    public override void OnRelease()
    {
        // Whoever made an explosion for a team may hold it and ask whether it goes on, so that one is not used again.
        if (mSkill.Originator is null)
            OnEnterPool();
        else
            base.OnRelease();
    }

    public override void OnEnterPool()
    {
        base.OnEnterPool();
        mUnitTarget = null;
        mFiltParam.Reset();
    }

    public override void Update(float _dt)
    {
        fInt dt = _dt;
        if (!mActive && Data._wDelayTime != 0)
        {
            mDelayTime += dt;
            if (mDelayTime < Data._wDelayTime + mSkill.SubjoinTime)
                return;
        }
        mActive = true;
        if (mNeedCheckHurt)
            CheckHurt();
        mTime += dt;
        mIntervalTime += dt;
        if (Data._wIntervalTime > 0 && mIntervalTime >= Data._wIntervalTime)
            (mNeedCheckHurt, mIntervalTime) = (true, default);
        if (mTime >= Data._wTotalTime)
            End();
    }

    private void CheckHurt()
    {
        mNeedCheckHurt = false;
        mFiltParam.Reset();
        switch (Data._wFriendDamage)
        {
            case HitsAll: mFiltParam.AddFP_FiltAllTeam(); break;
            case HitsFriends: mFiltParam.AddFP_FiltEnemy(mSkill.TeamID, false); break;
            case 0: mFiltParam.AddFP_FiltEnemy(mSkill.TeamID, true); break;
        }
        if (Data.SelectTargetTypes.Count > 0)
            mFiltParam.AddFP_UnitFiltTypes(Data.SelectTargetTypes);
        if (Data.IgnoreTargetTypes.Count > 0)
            mFiltParam.AddFP_UnitFiltIgnoreTypes(Data.IgnoreTargetTypes);
        fInt side = 2 * (fInt)Data._wDamageRadius;
        var area = new OrvQuadRect(mSkill.CurPos.x, mSkill.CurPos.z, side, side);
        if (mRoot.UnitMgr.Filter.SearchCollidersEx(area, mFiltParam) is not { } found)
            return;
        // Whoever hears of a hit may search too, which reuses the list.
        List<OrvCollider> hits = mRoot.SkillMgr.ExplosionHits;
        hits.Clear();
        hits.AddRange(found);
        HitEffect(hits);
        foreach (OrvCollider collider in hits)
        {
            // An earlier hit may have led to the end of this building.
            if (collider.HoldObj is { } unit)
                Hit(unit);
        }
        hits.Clear();
    }

    private void Hit(OrvUnit unit)
    {
        fInt hurt = SkillResult.CalculateSkillExplodeHurt(unit, mSkill, mRoot.SkillMgr);
        OrvHitInfo hit = mSkill.Hit(unit, hurt, Data._wShowType, mSkill.CurPos, unit.CurPos - mSkill.CurPos);
        if (Data._wDebuff != 0)
            GiveBuff(Data._wDebuff, unit, 0);
        unit.OnHit(mSkill.Originator, hit);
    }

    /// <summary>Gives a buff that is as strong as the explosion.</summary>
    private void GiveBuff(int id, OrvUnit unit, float damage) => mRoot.SkillMgr.CreateBuff(
        id, unit, mSkill.WeaponAntiDefense, mSkill.AttackWeaponCoef, mSkill.DamageType, damage, mSkill._InheritBuffLevel);
}
