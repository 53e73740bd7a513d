namespace Orvane;

/// <summary>Gives the unit a buff after a while. Views show how long it takes.</summary>
public class ULA_AutoBuff(OrvAIer aier, OrvAIBase? data) : ULA_Behaviour<ULA_AutoBuff_Data>(aier, data)
{
    private const int ProgressHitMode = 2;

    private static readonly fInt ReportInterval = 0.1f;

    private fInt mDelayTime;
    private fInt mPreDelayTime;

    public override void OnEnable()
    {
        base.OnEnable();
        (mDelayTime, mPreDelayTime) = (default, default);
    }

    public override void Update(float _dt)
    {
        if (Values.delayTime < 0)
        {
            ActiveBuff();
            return;
        }
        mDelayTime += (fInt)_dt;
        if (mDelayTime - mPreDelayTime >= ReportInterval)
        {
            CollectDelayTime();
            mPreDelayTime = mDelayTime;
        }
        if (mDelayTime < Values.delayTime)
            return;
        CollectDelayTime();
        ActiveBuff();
    }

    /// <summary>Reports to the views how much time has passed, as a hit of its own kind.</summary>
    public void CollectDelayTime()
    {
        Attribute.SetHitMode(ProgressHitMode);
        OrvHitInfo progress = ObjectPool<OrvHitInfo>.Claim();
        progress.HitType = OrvHitType.SHT_SPECIALMINE;
        progress.Hurt = (float)mDelayTime;
        progress.SpecialParam = Values.delayTime;
        Unit.OnHit(null, progress);
    }

    public void ActiveBuff()
    {
        if (Values.buffID > 0)
            Root.SkillMgr.CreateBuff(Values.buffID, Unit, 0, 0, 0, 0, -1);
        (mDelayTime, mPreDelayTime) = (default, default);
        Disable();
    }
}
