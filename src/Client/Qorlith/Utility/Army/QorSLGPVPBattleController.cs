using Orvane.SLGPVP;

namespace Qorlith;

/// <summary>
/// Directs a battle of armies: the camera's intro, the hero show, the march, and then the playback, whose messages become labels,
/// effects, slow motion and calls of the scripts.
/// </summary>
public class QorSLGPVPBattleController
{
    private const float FieldOfView = 42, SlowMotion = 0.2f;

    // Seconds.
    private const float IntroTime = 5, AfterIntro = 1.25f, AfterHeroes = 1, AfterMarch = 1.5f;

    /// <summary>Real seconds of slow motion for each hero skill of a side.</summary>
    public float WaitSkillTime = 1;

    private readonly Camera? mCamera;
    private readonly AttackLabels labels;

    /// <summary>The playback repeats a phalanx's mark with every hit; one for each attack is enough.</summary>
    private readonly HashSet<Vector3> restraintsShown = [];

    /// <summary>
    /// Where the figures of the attack's phalanxes stood as it began, by the place that messages name them by. The last may fall
    /// before the hit is announced.
    /// </summary>
    private readonly Dictionary<Vector3, Vector3> places = [];

    private OrvBattCamp mACamp = null!, mDCamp = null!;
    private HeroShow heroShow = null!;
    private ClipPlayer? mCamAnim;
    private ClipState? intro;
    private bool mNeedUpdateCamAnim, mNeedUpdateMove, mNeedUpdateTimeStop;

    /// <summary>Seconds until the next phase.</summary>
    private float mDelayStartTime;

    /// <summary>The real time at which the slow motion ends.</summary>
    private float mWaitTimeStop = 1;

    public QorSLGPVPBattleController(SceneObject scene, OrvRoot root, OrvSLGPVPInfo info)
    {
        mCamera = scene.GetInChildren<Camera>();
        mCamera?.FieldOfView = FieldOfView;
        Battle = new OrvSLGPVPBattle(info, root);
        labels = new AttackLabels(HudPool);
    }

    public OrvSLGPVPBattle Battle { get; }
    public QorSLGPVPHudPoolMgr HudPool { get; } = new();

    /// <summary>The intro is over.</summary>
    public bool IsStartBattle { get; private set; }

    private static GameStateSLGBattle State => GameStateSLGBattle.Instance;

    public void InitBattle(bool enable_log)
    {
        (Battle.EnableLog, Battle.OnDisposeMsg) = (enable_log, OnDisposeMsg);
        Battle.InitBattle();
        (mACamp, mDCamp) = (Battle.GetCamp4Slg(Battle.mACamp!)!, Battle.GetCamp4Slg(Battle.mDCamp!)!);
        heroShow = new HeroShow(mACamp, mDCamp);
        (IsStartBattle, mDelayStartTime) = (false, IntroTime);
    }

    /// <summary>The loader has filled the effects' pools already.</summary>
    public bool LoadSLGEffect() => true;

    public void StartCamAnim(string anim_name)
    {
        if (mCamera == null)
            return;
        if (Game.Content.Load<Clip>(ArmyLayout.Folder + anim_name) is not { } clip)
        {
            mCamera.Owner.Position = mCamera.Owner.Position with { X = 0 };
            return;
        }
        mNeedUpdateCamAnim = true;
        mCamAnim = mCamera.Owner.Add<ClipPlayer>();
        mCamAnim.Clips[anim_name] = clip;
        mCamAnim.Play(anim_name);
        intro = mCamAnim.State(anim_name);
    }

    /// <summary>Skips the intro, or else the hero show.</summary>
    public void SkipCamAnim()
    {
        if (mNeedUpdateCamAnim)
        {
            EndIntro();
        }
        else if (heroShow.TrySkip())
        {
            mDelayStartTime = AfterHeroes;
            State.onSkipShowHeroFinish?.Invoke();
        }
    }

    /// <returns>Whether the countdown to the start still runs.</returns>
    public bool UpdateStartCamAnim(float dt)
    {
        if (IsStartBattle)
            return false;
        if (CountDown(dt))
            return true;
        EndIntro();
        return false;
    }

    public void Update(float dt)
    {
        if (UpdateStartCamAnim(dt) || UpdateHeroShow(dt))
            return;
        if (CountDown(dt))
        {
            // The armies are on their march.
            if (!mNeedUpdateMove)
                Battle.UpdateBattleUnitMove(dt);
            return;
        }
        if (mNeedUpdateMove)
        {
            MarchIn();
            return;
        }
        if (!UpdateTimeStop())
        {
            Battle.UpdateBattleUnitMove(dt);
            Battle.UpdateBattle(dt);
        }
        labels.Update(dt);
    }

    public bool isBattleEnd() => !mNeedUpdateCamAnim && Battle.mBattleEnd;

    public void BattleEnd() => Battle.BattleEnd();

    public void ClearEffect()
    {
        Battle.Destroy();
        HudPool.Clear();
    }

    /// <summary>Where a widget must stand to cover a point of the field; the screen point when there are no widgets.</summary>
    public Vector3 ToUIwPos(Vector3 pos)
    {
        Vector3 point = mCamera!.ToScreen(pos);
        return UiCamera.Main is { } screen ? screen.FromScreen(point) with { Z = 0 } : point;
    }

    public void OnDisposeMsg(OrvSLGPVPMsg msg)
    {
        switch (msg.type, msg.param)
        {
            case (OrvSPMsgType.SMT_TITLE, OrvSLGPVPState state):
                State.onShowBattleState?.Invoke(state.Round, state.CampHps);
                break;
            case (OrvSPMsgType.SMT_SKILL_ACTIVE, _):
                ShowSkills(msg.param as OrvSLGPVPSkillActived);
                break;
            case (OrvSPMsgType.SMT_HP, OrvSLGPVPHpInfo hp):
                if (hp.type <= OrvSLGPVPHpType.AssistBefore)
                    places[msg.pos] = FiguresOf(msg);
                DisposeHUD(PlaceOf(msg), msg.forward, hp);
                break;
            case (OrvSPMsgType.SMT_RESTRAINT, int restraint) when restraintsShown.Add(msg.pos):
                DisposeRestraint(PlaceOf(msg), msg.forward, restraint);
                break;
            case (OrvSPMsgType.SMT_SCORE, OrvSLGPVPHurtInfo hit):
                State.ShowHurt(PlaceOf(msg), hit.restraint, hit.hurt);
                break;
        }
    }

    public void DisposeHUD(Vector3 pos, Vector3 dir, OrvSLGPVPHpInfo hinfo)
    {
        if (hinfo.type == OrvSLGPVPHpType.SourceBefore)
            restraintsShown.Clear();
        labels.Show(pos, dir, hinfo);
    }

    /// <param name="r">The restraint times the phalanx's type.</param>
    public void DisposeRestraint(Vector3 pos, Vector3 forward, int r)
    {
        float scale = r switch
        {
            OrvSLGPhalanx.Tank => 2,
            -OrvSLGPhalanx.Tank => 1.5f,
            _ => 1,
        };
        PhalanxEffects.PlaceBuff(r < 1 ? PhalanxEffects.Attack : PhalanxEffects.Armor, pos, forward, scale)?.Particle!.Active();
    }

    /// <summary>A message names a phalanx by its place in the layout, which its figures have left with the march.</summary>
    private Vector3 FiguresOf(OrvSLGPVPMsg msg) =>
        (mACamp.GetPhalanxAt(msg.pos) ?? mDCamp.GetPhalanxAt(msg.pos)) is { } phalanx && phalanx.GetLivedNum() > 0
            ? phalanx.UnitCenter
            : msg.pos;

    private Vector3 PlaceOf(OrvSLGPVPMsg msg) => places.GetValueOrDefault(msg.pos, msg.pos);

    private bool CountDown(float dt)
    {
        if (mDelayStartTime <= 0)
            return false;
        mDelayStartTime -= dt;
        return true;
    }

    private void EndIntro()
    {
        (mNeedUpdateCamAnim, IsStartBattle, mNeedUpdateMove, mDelayStartTime) = (false, true, true, AfterIntro);
        if (intro is not null)
        {
            (intro.Time, intro.Enabled) = (intro.Length, true);
            mCamAnim!.Sample();
            intro.Enabled = false;
        }
        State.onAnimFinish?.Invoke();
    }

    /// <returns>Whether the show takes this frame.</returns>
    private bool UpdateHeroShow(float dt)
    {
        if (QorSLGPVPMgr.instance.HeroBuffs is not { } buffs || heroShow.IsOver)
            return false;
        if (heroShow.Update(buffs, dt))
            return true;
        mDelayStartTime = AfterHeroes;
        State.onShowHeroFinish?.Invoke();
        return true;
    }

    private void MarchIn()
    {
        Vector3[] points = QorSLGPVPMgr.instance.mBattleMoveAnimPoints;
        mACamp.RemovePVPUnit2Free();
        mDCamp.RemovePVPUnit2Free();
        mACamp.SetPVPUnitMovedTarget(points[2], points[3]);
        mDCamp.SetPVPUnitMovedTarget(points[0], points[1]);
        (mNeedUpdateMove, mDelayStartTime) = (false, AfterMarch);
    }

    private void ShowSkills(OrvSLGPVPSkillActived? skills)
    {
        if (skills is not null)
            mWaitTimeStop = Clock.RealSeconds + WaitSkillTime * skills.max_count;
        if (mWaitTimeStop > 0)
            (GameTime.timeScale, mNeedUpdateTimeStop) = (SlowMotion, true);
        // Last, since the script may end the battle, and the slow motion with it.
        if (skills is not null)
            State.onShowHeroSkillEffect?.Invoke(skills.hero_base_ids, WaitSkillTime);
    }

    /// <returns>Whether the playback stands still in this frame.</returns>
    private bool UpdateTimeStop()
    {
        if (!mNeedUpdateTimeStop)
            return false;
        if (Clock.RealSeconds >= mWaitTimeStop)
            (GameTime.timeScale, mNeedUpdateTimeStop, mWaitTimeStop) = (1, false, 0);
        return true;
    }
}
