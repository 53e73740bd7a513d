/*
 * Messages choose a building's clip: death comes first, then launches, then idling. A base follows
 * only the idle state in Sync and gets its death through Command, the same path that a dead state
 * takes for other buildings. The state stored at the end of Sync decides in Update whether the
 * born effect advances or is hidden.
 */
using static Orvane.OrvUnitAnimState;

namespace Qorlith;

/// <summary>A building's clips, effects and sounds: it idles, fires, and goes down in an explosion.</summary>
public class QorUnitBuidAnimSyner : QorSynchronizer<OrvUnitMsg>
{
    private const string IdleClip = "idle", AttackClip = "attack_loop", DeathClip = "die";

    private readonly QorUnit mUnit;
    private readonly ClipPlayer? mAnimation;
    private readonly MuzzleFire mGunsFires;
    private readonly BornEffect? mBornEffect;
    private readonly string sfxDead = "", sfxAttack = "";
    private QorSkillAsset? BuilBoom, BuilBoomFire;
    private OrvUnitAnimState mCurAnimState = SUAS_None;

    public QorUnitBuidAnimSyner(QorUnit unit)
    {
        mUnit = unit;
        mAnimation = unit.Owner.GetInChildren<ClipPlayer>();
        mGunsFires = new(unit);
        // Attached ahead of time and switched on at death; the general explosion stands in when
        // the unit's own can't be attached.
        BuilBoom = Pooled.AttachAsset(unit.Eff_DeadEffectName, unit.Owner) ?? Pooled.AttachAsset("BuildBoom", unit.Owner);
        if (unit.BuildUnitDestroyEnableFire)
        {
            BuilBoomFire = Pooled.AttachAsset("Fire", unit.Owner);
            if (BuilBoomFire is null)
                return;
        }
        mBornEffect = new(unit, Pooled.AttachAsset(unit.Eff_BornEffectName, unit.Owner));
        if (unit.SfxData is { } sounds)
            (sfxDead, sfxAttack) = (sounds.GetStateSfx(SUAS_DEAD), sounds.GetStateSfx(SUAS_ATTACK));
    }

    public override void Sync(OrvUnitMsg msg)
    {
        var state = (OrvUnitAnimState)msg.AnimState;
        if (mUnit.IsLevelImportTarget)
        {
            // A base falls only when the game-over sequence says so.
            if (state == SUAS_IDLE && mCurAnimState != SUAS_IDLE)
                Play(IdleClip);
        }
        else if (state == SUAS_DEAD)
        {
            Command(DeadCommand);
        }
        else if (msg.SkillLuanchInfos.Count > 0)
        {
            Attack(msg.SkillLuanchInfos.Count);
        }
        else
        {
            // Any state but death lands here when the message holds no launches: the launches, not
            // the state, start an attack.
            mUnit.BakeObj?.ForcePlay(IdleClip, Queued: true);
        }
        // Set last, because the base's branch compares the new state with the previous one to
        // start idling only on a change.
        mCurAnimState = state;
    }

    public override void Update(float _dt)
    {
        if (mCurAnimState == SUAS_IDLE)
            mBornEffect?.Hide();
        else if (mCurAnimState == SUAS_BORN)
            mBornEffect?.Update(_dt);
    }

    public override void Command(string cmd)
    {
        if (cmd != DeadCommand)
            return;
        mUnit.PlaySfx(sfxDead);
        Play(DeathClip);
        BuilBoom?.Owner.Active = true;
        BuilBoomFire?.Owner.Active = true;
    }

    public override void OnDestroy()
    {
        mGunsFires.Release();
        mBornEffect?.Release();
        Pooled.Return(ref BuilBoom);
        Pooled.Return(ref BuilBoomFire);
    }

    private void Attack(int weapons)
    {
        mUnit.PlaySfx(sfxAttack);
        Play(AttackClip);
        // Without a BakeObj the attack is just the sound and the clip.
        if (mUnit.BakeObj is not null)
            mGunsFires.Fire(weapons);
    }

    private void Play(string clip)
    {
        // The ClipPlayer serves only units without a BakeObj; with neither, the clip is skipped.
        if (mUnit.BakeObj is { } driver)
            driver.ForcePlay(clip);
        else
            mAnimation?.Play(clip);
    }
}
