namespace Qorlith;

/// <summary>What an effect looks like: alone in a pool, or as the visible part of a <see cref="QorSkillIns"/>.</summary>
public class QorSkillAsset : QorParticleBase, IPooledEffect
{
    private const float RayHeight = 10, RayLength = 15;

    /// <summary>It isn't shown above a collider with this tag, among the layers of <see cref="mMask"/>.</summary>
    public string TargetTag = "";

    public int mMask;

    /// <summary>Objects and components that go as soon as the skill ends; emitters only stop looping, and fade.</summary>
    public LiveObject?[] ImmHideWhenDestroys = [];

    /// <summary>Another template that is copied below this one.</summary>
    public SceneObject? ExtraLinkPerfab;

    public QorParticleController? Particle;

    private readonly List<ParticleEmitter> stoppedLoops = [];
    private bool mNeedInit = true, mDelayActive;
    private float mDelayActiveTime;

    /// <summary>Runs whenever it is taken from its pool.</summary>
    public void Init()
    {
        if (mNeedInit)
        {
            mNeedInit = false;
            if (ExtraLinkPerfab != null)
                InstantiateAtOrigin(ExtraLinkPerfab, Owner);
            Particle = Owner.GetInChildren<QorParticleController>(includeInactive: true);
            Particle?.Asset = this;
        }
        mDelayActive = false;
        Particle?.RestoreTemplate();
    }

    public void Show()
    {
        Owner.Active = true;
        CheckBox();
    }

    /// <summary>Hides the effect when it stands above <see cref="TargetTag"/>.</summary>
    public void CheckBox()
    {
        if (TargetTag.Length == 0)
            return;
        // The ray must not meet the effect itself.
        BoxCollider? own = Get<BoxCollider>();
        own?.Enabled = false;
        var ray = new Ray(Owner.Position + Vector3.Up * RayHeight, -Vector3.Up);
        if (Game.Physics.Raycast(ray, RayLength, mMask)?.Object.Tag == TargetTag)
            Owner.Active = false;
        else
            own?.Enabled = true;
    }

    /// <summary>Holds the particles back for so many seconds. Their controller must sit on a child.</summary>
    public void DelayActive(float time)
    {
        (mDelayActiveTime, mDelayActive) = (time, true);
        Particle?.Owner.Active = false;
        if (time <= 0)
            EndDelay();
    }

    internal static SceneObject InstantiateAtOrigin(SceneObject template, SceneObject parent)
    {
        SceneObject copy = template.Instantiate(parent);
        QorPoolUnit.ResetTransform(copy);
        return copy;
    }

    internal void HideImmediateParts()
    {
        foreach (LiveObject? part in ImmHideWhenDestroys)
        {
            if (part is ParticleEmitter { Loops: true } emitter)
            {
                emitter.Loops = false;
                stoppedLoops.Add(emitter);
            }
            Switch(part, false);
        }
    }

    internal void RestoreImmediateParts()
    {
        foreach (ParticleEmitter emitter in stoppedLoops)
            emitter.Loops = true;
        stoppedLoops.Clear();
        foreach (LiveObject? part in ImmHideWhenDestroys)
            Switch(part, true);
    }

    protected override void OnUpdate()
    {
        if (!mDelayActive)
            return;
        if (mDelayActiveTime > 0)
            mDelayActiveTime -= GameTime.deltaTime;
        else
            EndDelay();
    }

    private static void Switch(LiveObject? part, bool on)
    {
        if (part is SceneObject sceneObject)
            sceneObject.Active = on;
        else if (part is Component component and not ParticleEmitter)
            component.Enabled = on;
    }

    private void EndDelay()
    {
        mDelayActive = false;
        Particle?.Owner.Active = true;
        Particle?.Active();
    }
}
