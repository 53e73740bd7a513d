using Orvane.SLGPVP;

namespace Qorlith;

/// <summary>Marks the phalanxes of the attack that is being shown, its source, target and assist, with a label and a ring each.</summary>
internal sealed class AttackLabels(QorSLGPVPHudPoolMgr pool)
{
    private const float RingScale = 1.5f, TankRingScale = 2.5f, LingerSeconds = 1;

    private readonly Slot[] slots = new Slot[QorSLGPVPHudPoolMgr.EffectPath.Length];

    /// <summary>Seconds until all are taken back; null while they are needed.</summary>
    private float? mDelayRecoverHud;

    public void Show(Vector3 position, Vector3 forward, OrvSLGPVPHpInfo hp)
    {
        if (hp.type == OrvSLGPVPHpType.SourceBefore)
            RecoverAll();
        int opened = hp.type - OrvSLGPVPHpType.SourceBefore, updated = hp.type - OrvSLGPVPHpType.BeatenBack;
        if (IsSlot(opened))
            Open(opened, position, forward, hp);
        else if (IsSlot(updated))
            slots[updated].Label?.SetHp(hp.CurHp);
        else
            mDelayRecoverHud = LingerSeconds;
    }

    public void Update(float dt)
    {
        mDelayRecoverHud -= dt;
        if (mDelayRecoverHud <= 0)
            RecoverAll();
    }

    private bool IsSlot(int index) => index >= 0 && index < slots.Length;

    private void Open(int index, Vector3 position, Vector3 forward, OrvSLGPVPHpInfo hp)
    {
        Recover(index);
        bool isRed = !hp.IsDefend;
        slots[index] = new(
            pool.CreateHud(position, hp.CurHp, isRed), isRed,
            PhalanxEffects.PlaceMark(QorSLGPVPHudPoolMgr.EffectPath[index], position, forward, hp.IsTank ? TankRingScale : RingScale));
    }

    /// <summary>Also calls off a recovery that is due: it would take the next attack's labels.</summary>
    private void RecoverAll()
    {
        mDelayRecoverHud = null;
        for (int i = 0; i < slots.Length; i++)
            Recover(i);
    }

    private void Recover(int index)
    {
        pool.RecoverHud(slots[index].IsRed, slots[index].Label);
        Pooled.Return(slots[index].Ring);
        slots[index] = default;
    }

    private readonly record struct Slot(UnitHud? Label, bool IsRed, SceneObject? Ring);
}
