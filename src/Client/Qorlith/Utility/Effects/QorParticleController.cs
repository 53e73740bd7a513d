namespace Qorlith;

/// <summary>Plays a particle effect once, then switches it off or returns it to its pool.</summary>
public class QorParticleController : QorParticleBase
{
    /// <summary>The effect lasts as long as this emitter and those below it.</summary>
    public ParticleEmitter? PSystem;

    /// <summary>Shown while the main emitter plays; its duration is then added to the effect's.</summary>
    public ParticleEmitter? DisPsystem;

    public QorSkillAsset? Asset;

    /// <summary>The longest that it plays, in seconds; -1 for no limit.</summary>
    public float VaildTime = -1;

    /// <summary>It returns to its pool when it has played out.</summary>
    public bool DestroyWhenInvalid;

    public float ScaleFactor = 1;

    private float mCurScale = 1, mTime, mVaildTime = -1;
    private bool? templateDestroys;

    private SceneObject Effect => Asset != null ? Asset.Owner : Owner;

    /// <summary>Plays the effect from its beginning.</summary>
    public void Active()
    {
        if (PSystem == null)
            return;
        Effect.Active = true;
        // An emitter restarts when it is activated.
        PSystem.Owner.Active = false;
        PSystem.Owner.Active = true;
        DisPsystem?.Owner.Active = true;
        ScaleParticleSystems(ScaleFactor);
        (mTime, mVaildTime) = (0, VaildTime);
    }

    /// <summary>Ends the effect at once. Whoever does so takes charge of it: it no longer returns to its pool by itself.</summary>
    public void ReclaimReset()
    {
        (mVaildTime, mTime, DestroyWhenInvalid) = (-1, 0, false);
        PSystem?.Owner.Active = false;
        DisPsystem?.Owner.Active = false;
    }

    /// <param name="scaleFactor">Relative to the template, not to the last call.</param>
    public void ScaleParticleSystems(float scaleFactor)
    {
        if (scaleFactor == 0 || scaleFactor == mCurScale)
            return;
        float ratio = scaleFactor / mCurScale;
        mCurScale = scaleFactor;
        foreach (ParticleEmitter emitter in Owner.GetAll<ParticleEmitter>())
        {
            // The effect's own position is where it stands in the world.
            if (emitter.Owner != Effect)
                emitter.Owner.LocalPosition *= ratio;
            emitter.Rescale(ratio);
        }
    }

    /// <summary>Undoes <see cref="ReclaimReset"/> for the effect's next user.</summary>
    internal void RestoreTemplate()
    {
        DestroyWhenInvalid = templateDestroys ??= DestroyWhenInvalid;
        mVaildTime = -1;
        PSystem?.Owner.Active = true;
        DisPsystem?.Owner.Active = true;
    }

    protected override void OnUpdate()
    {
        if (DeveloperKeys.WasPressed(Key.A))
            Active();
        if (PSystem == null)
            return;
        bool hasStopped = PSystem.IsStopped;
        if (mVaildTime > 0)
            mVaildTime = MathF.Max(0, mVaildTime - GameTime.deltaTime);
        if (!hasStopped && mVaildTime != 0)
            return;
        if (DisPsystem == null)
        {
            End();
            return;
        }
        PSystem.Owner.Active = false;
        if (!hasStopped)
            return;
        DisPsystem.Owner.Active = false;
        mTime += GameTime.deltaTime;
        if (mTime >= DisPsystem.Duration)
            End();
    }

    private void End()
    {
        Effect.Active = false;
        if (!DestroyWhenInvalid)
            return;
        ReclaimReset();
        Pooled.Return(Effect);
    }
}
