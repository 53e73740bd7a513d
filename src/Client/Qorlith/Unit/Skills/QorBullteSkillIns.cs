/*
 * Passes skill messages to a syncer while the bullet's skill lives, then ends the particle and
 * fades the streak. With a positive DelayDestroy, Destroy only marks the end; the next Update
 * makes the hit and later ones go on fading. Finish clears IsActived, after which QorSkillMgr
 * releases the view to its pool on a later pass.
 */
namespace Qorlith;

/// <summary>A bullet: one particle of the shared emitter, and a streak that fades after the hit. It needs no scene object.</summary>
public class QorBullteSkillIns : IQorSkillInterface, IPooledObject
{
    /// <summary>Null once it has hit.</summary>
    public QorBullet? Bullet;

    public QorTrailImageObj? TrailObj;
    public float Speed;
    public bool BulletHitting;

    /// <summary>False once the view has finished.</summary>
    public bool IsActived = true;

    /// <summary>Seconds for which the streak fades.</summary>
    public float DelayDestroy;

    private float mDestroyTime;

    public QorBullteSkillIns() => Syncer.AddSyncer(new QorBulletPosSyncer(this));

    public QorSyncontroller<OrvSKillMsg> Syncer { get; } = new();

    public bool _isDestroy { get; private set; }

    public void SyncMsg(OrvSKillMsg msg) => Syncer.SyncMsg(msg);

    public void RemoveDestroy() => Destroy();

    public void PlayDeadSfx()
    {
    }

    public void Destroy()
    {
        (_isDestroy, mDestroyTime) = (true, 0);
        if (DelayDestroy > 0)
            return;
        Hit();
        Finish();
    }

    public void Update()
    {
        if (!_isDestroy)
        {
            Syncer.UpdateSync(GameTime.deltaTime);
            return;
        }
        Hit();
        mDestroyTime += GameTime.deltaTime;
        // Testing for the end first keeps a zero DelayDestroy out of the division. At 0.1 s of a
        // 0.4 s delay the streak gets 1 - 0.25 = 0.75.
        if (mDestroyTime >= DelayDestroy)
            Finish();
        else
            TrailObj?.UpdateColor(1 - mDestroyTime / DelayDestroy);
    }

    /// <summary>
    /// DelayDestroy keeps its old value here, so whoever claims the view must set it, as
    /// CreateBullet does.
    /// </summary>
    public void OnEnterPool()
    {
        Syncer.OnDestroy();
        (Bullet, TrailObj, Speed, BulletHitting) = (null, null, 0, false);
        (IsActived, _isDestroy) = (true, false);
    }

    /// <summary>
    /// Update calls this on each frame of the fade; the null Bullet turns the repeats into no-ops.
    /// </summary>
    private void Hit()
    {
        if (Bullet is not { } bullet)
            return;
        Vector3 tip = bullet.Pos + bullet.Dir * (2 * bullet.Size.Y);
        QorSkillMgr.Existing?.ButtleBeatenEmitter?.ShowBeaten(tip);
        bullet.isALive = false;
        bullet.Emitter.DestroyBullet(bullet);
        Bullet = null;
    }

    private void Finish()
    {
        QorSkillMgr.Existing?.TrailCanvas?.RemoveTrail(TrailObj);
        TrailObj = null;
        Syncer.OnDestroy();
        IsActived = false;
    }
}
