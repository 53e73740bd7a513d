/*
 * Each unit message becomes feedback on the view. In normal mode Sync sets the label once from the
 * unit's health, then hands the hits one by one to DisplayEffect; in mine mode a special mine's
 * own numbers go on the label instead. DisplayEffect gets its particle from LoadParticle, which
 * attaches one at the first hit of a kind and keeps it in a field. OnDestroy returns those fields'
 * effects to the pool.
 */
namespace Qorlith;

/// <summary>Shows a unit's hits: on its label, as an effect, a flinch, blood and a cry.</summary>
public class QorHurtSyncer(QorUnit unit) : QorSynchronizer<OrvUnitMsg>
{
    private const int NormalMode = 1, MineMode = 2;
    private const int FlinchPercent = 30, BloodPercent = 50, CryPercent = 30;

    // One effect for each kind of hit, restarted by every hit.
    private QorSkillAsset? Eff_PointHurt, Eff_DiffacHurt, EFf_FireHurt;

    public override void Sync(OrvUnitMsg msg)
    {
        if (msg.HitInfos.Count > 0 && msg.HitMode == NormalMode)
            ShowOnLabel(msg.HP, msg.maxHP);
        foreach (OrvHitInfo hit in msg.HitInfos)
        {
            if (msg.HitMode == NormalMode)
                DisplayEffect(hit);
            else if (msg.HitMode == MineMode && hit.HitType == OrvHitType.SHT_SPECIALMINE)
                ShowOnLabel(hit.Hurt, hit.SpecialParam);
        }
    }

    public override void OnDestroy()
    {
        Pooled.Return(ref Eff_PointHurt);
        Pooled.Return(ref Eff_DiffacHurt);
        Pooled.Return(ref EFf_FireHurt);
    }

    public void DisplayEffect(OrvHitInfo info)
    {
        if (info.Hurt <= 0)
            return;
        // Rolled before the effect is looked up, so a unit without an effect still flinches, but
        // doesn't bleed or cry.
        if (unit.BakeObj is { } driver && info.HitType != OrvHitType.SHT_NIL && Happens(FlinchPercent))
            driver.Blend("hurt", 1);
        if (LoadParticle(info.HitType) is not { } effect)
            return;
        // The hit's own height is replaced by the unit's, and the effect faces back against the
        // hit's direction.
        effect.Owner.Position = info.HitPoint with { Y = unit.SoliderHight };
        effect.Owner.Forward = -info.HitDir;
        if (unit.Kind == OrvUnitType.SUT_SOLDIER)
        {
            if (info.HitType == OrvHitType.SHT_POINT && Happens(BloodPercent))
                QorSkillMgr.Instance.BoolEmitter?.ShowBlood(effect.Owner.Position);
            // A separate roll from the blood: a soldier's point hit can bring both, either or
            // neither.
            if (Happens(CryPercent))
                PlayHurtSound();
        }
        else if (unit.Kind == OrvUnitType.SUT_BUILD && info.HitType != OrvHitType.SHT_FIRE)
        {
            PlayHurtSound();
        }
        effect.Particle?.Active();
    }

    /// <summary>The effect of a kind of hit, ready to start; null when the unit has none.</summary>
    public QorSkillAsset? LoadParticle(OrvHitType type)
    {
        // A failed attach leaves the field null, so the next hit of that kind tries again.
        QorSkillAsset? effect = type switch
        {
            OrvHitType.SHT_POINT => Eff_PointHurt ??= Pooled.AttachAsset(unit.Eff_PointHurtName, unit.Owner),
            OrvHitType.SHT_DIFFRAC => Eff_DiffacHurt ??= Pooled.AttachAsset(unit.Eff_DiffacHurtName, unit.Owner),
            OrvHitType.SHT_FIRE => EFf_FireHurt ??= Pooled.AttachAsset(unit.EFf_FireHurtName, unit.Owner),
            _ => null,
        };
        effect?.Particle?.ReclaimReset();
        return effect;
    }

    private static bool Happens(int percent) => GameRandom.Range(0, 100) < percent;

    private void ShowOnLabel(float part, float whole)
    {
        if (unit.HUD == null)
            return;
        unit.HUD.Show();
        // 30 of 120 gives 0.25; a whole of 0 gives 0 instead of a division by zero.
        unit.HUD.SetHp(whole > 0 ? part / whole : 0);
    }

    private void PlayHurtSound()
    {
        SoundCue cue = SoundCue.Of(unit.SfxData?.GetStateSfx(OrvUnitAnimState.SUAS_HURT));
        if (unit.mUnitAudio != null && !cue.IsSilent)
            AudioManager.Instance.PlaySfx(unit.mUnitAudio, cue.Name);
    }
}
