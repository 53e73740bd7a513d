namespace Qorlith;

/// <summary>Keeps a view for each shot, explosion and buff of the running battle, at the skill's own index.</summary>
public class QorSkillMgr : QorSingletonBehaviour<QorSkillMgr>
{
    /// <summary>Seconds of the longest tick. Duels tick more rarely than frames come.</summary>
    private const float LongestTick = 0.05f;

    /// <summary>Freezes the list of views.</summary>
    public bool IgnoreDisposeMsg;

    // The battle's shared emitters; its host assigns them.
    public QorBulletEmitter? BulletEmitter;
    public QorTrailCanvas? TrailCanvas;

    /// <summary>Blood, scorch marks, and the glow where a bullet ends.</summary>
    public QorBloodEmitter? BoolEmitter, BoomResidualEmitter, ButtleBeatenEmitter;

    private readonly ViewList<IQorSkillInterface> mUnits = new();

    /// <summary>A bullet stays here after its skill has gone, until its streak has faded.</summary>
    private readonly List<QorBullteSkillIns> mBullteUpdatelist = [];

    private float sinceTick;

    internal int SkillCount => mUnits.Count;

    /// <summary>The battle is paused, over or waiting for the server: nobody tells how the skills go on.</summary>
    internal bool IsAtRest => sinceTick > LongestTick;

    public override bool IsAutoInit() => true;

    /// <summary>Removals name the list as it was before the tick, creations as it is afterwards.</summary>
    public void DisposeCreateSkillMsg(OrvDefineDisMsgEnum tenum, IOrvMsgBase msg)
    {
        if (tenum != OrvDefineDisMsgEnum.SDDM_CREATE_SKILL_MSG || IgnoreDisposeMsg || msg is not OrvCreateSkillMsg changes)
            return;
        sinceTick = 0;
        foreach (OrvCreateSkillMsg.Command removal in changes.SubCommands)
            RemoveUnit4Command(removal.InsID);
        if (changes.SubCommands.Count > 0)
            mUnits.CloseGaps();
        mUnits.Extend(changes.SkillCount);
        foreach (OrvCreateSkillMsg.Command creation in changes.AddCommands)
            CreateUnit4Command(creation.InsID, creation.assetName, creation.TeamID, creation.SubjoinTime);
    }

    public void DisposeSkillMsg(OrvDefineDisMsgEnum tenum, IOrvMsgBase msg)
    {
        if (tenum == OrvDefineDisMsgEnum.SDDM_SKILL_MSG && !IgnoreDisposeMsg && msg is OrvSKillMsg state)
            mUnits[state.mUID]?.SyncMsg(state);
    }

    /// <summary>The asset's name chooses the kind of view; a skill whose asset is missing gets none.</summary>
    /// <param name="id">Below 0 for a skill that came too late for this tick: it is announced again with its index.</param>
    public void CreateUnit4Command(int id, string assetName, int teamID, float SubjoinTime)
    {
        if (id < 0)
            return;
        if (assetName.Contains("none", StringComparison.Ordinal))
            mUnits[id] = QorNoneSkillIns.Shared;
        else if (assetName.Contains("bullet", StringComparison.Ordinal))
            mUnits[id] = CreateBullet(assetName);
        else
            mUnits[id] = CreateEffect(id, assetName, SubjoinTime);
    }

    public void RemoveUnit4Command(int id)
    {
        if (mUnits[id] is { } view)
        {
            view.PlayDeadSfx();
            view.RemoveDestroy();
        }
        mUnits.MarkRemoved(id);
    }

    public void UpdateBulltes()
    {
        int kept = 0;
        for (int i = 0; i < mBullteUpdatelist.Count; i++)
        {
            QorBullteSkillIns bullet = mBullteUpdatelist[i];
            if (bullet.IsActived)
            {
                bullet.Update();
                mBullteUpdatelist[kept++] = bullet;
            }
            else
            {
                QorObjectPool<QorBullteSkillIns>.Release(bullet);
            }
        }
        mBullteUpdatelist.RemoveRange(kept, mBullteUpdatelist.Count - kept);
    }

    /// <summary>The views aren't pooled: their skills may still be in the list.</summary>
    public void ClearBulltes()
    {
        foreach (QorBullteSkillIns bullet in mBullteUpdatelist)
        {
            bullet.Bullet?.Emitter.DestroyBullet(bullet.Bullet);
            bullet.Bullet = null;
            bullet.Syncer.Clear();
        }
        mBullteUpdatelist.Clear();
    }

    internal IQorSkillInterface? GetSkill(int id) => mUnits[id];

    protected override void OnUpdate()
    {
        UpdateBulltes();
        sinceTick += GameTime.deltaTime;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        ClearBulltes();
        mUnits.Clear();
        foreach (Component? emitter in (ReadOnlySpan<Component?>)[BoolEmitter, BulletEmitter, BoomResidualEmitter])
        {
            if (emitter != null)
                emitter.Owner.Destroy();
        }
        (BulletEmitter, BoolEmitter, BoomResidualEmitter, ButtleBeatenEmitter, TrailCanvas) = (null, null, null, null, null);
    }

    private QorBullteSkillIns? CreateBullet(string assetName)
    {
        if (ResourceLibrary.instance.GetEffectPool(assetName)?.UnitSource?.Get<QorSkillIns>() is not { } template)
            return null;
        QorBullteSkillIns view = QorObjectPool<QorBullteSkillIns>.Claim();
        view.DelayDestroy = template.DelayDestroy;
        view.Bullet = BulletEmitter?.Emit(template.BulletSize, template.BulletColor);
        mBullteUpdatelist.Add(view);
        return view;
    }

    private QorSkillIns? CreateEffect(int id, string assetName, float subjoinTime)
    {
        SceneObject? effect = ResourceLibrary.instance.GetEffectInstanceFromPool(assetName);
        if (effect?.Get<QorSkillIns>() is not { } view)
        {
            Pooled.Return(effect);
            return null;
        }
        effect.Active = false;
        effect.Parent = Owner;
        (view.uid, view.SubjoinTime) = (id, subjoinTime);
        view.SfxData = QorUnitMgr.Instance.UnitSfxData?.GetData(view.SfxTableId);
        if (view.mUnitAudio == null)
            view.mUnitAudio = QorUnitMgr.Instance.CreateSoundSource(effect);
        return view;
    }
}
