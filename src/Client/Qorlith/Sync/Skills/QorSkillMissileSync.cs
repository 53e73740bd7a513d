namespace Qorlith;

/// <summary>Launches a skill's missile with the first message; from there it flies on its own.</summary>
public class QorSkillMissileSync(QorSkillIns ins, QorMissileController missile) : QorSynchronizer<OrvSKillMsg>
{
    private bool mStart;

    public override void Sync(OrvSKillMsg msg)
    {
        if (mStart)
            return;
        mStart = true;
        ins.RangeTip.SetSize(msg.size);
        ins.Owner.Position = msg.Pos;
        ins.Owner.Active = true;
        missile.Init(msg.Dir);
        if (ins.SfxData is { } sounds)
            ins.PlaySfx(sounds.GetStateSfx(OrvUnitAnimState.SUAS_RUN));
    }

    public override void Update(float _dt) => missile.UpdateMissile(_dt);

    public override void OnDestroy()
    {
        mStart = false;
        missile.ReclaimReset();
    }
}
