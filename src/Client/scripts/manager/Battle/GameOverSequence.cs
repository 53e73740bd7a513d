/*
 * Runs as a small state machine: Begin sets the first state, and each Update calls the method of
 * the current one, which picks the next. ChooseTarget clears the screen, MoveCamera waits for the
 * camera, SlowDown changes the global time scale, and Finish reports to the host. Update has to be
 * called until the end, since the last tick of SlowDown puts the time scale back to 1.
 */
using Qorlith;
using static SceneManager.GameOverStateType;

/// <summary>Shows a battle's end: the camera goes to the fallen base, which breaks down in slow motion. One state a tick.</summary>
internal sealed class GameOverSequence(SceneManager host)
{
    private const float CameraSeconds = 0.5f;
    private const float GreySeconds = 1;

    private QorUnit? target;

    /// <summary>Seconds since the camera set out; null before.</summary>
    private float? cameraTime;

    /// <summary>The real time at which the slow motion began; null before.</summary>
    private float? slowMotionStart;

    public SceneManager.GameOverStateType State { get; private set; }

    public void Begin() => (State, target, cameraTime, slowMotionStart) = (GOST_INIT, null, null, null);

    /// <summary>
    /// The two times may stay, because Begin clears them.
    /// </summary>
    public void Cancel() => (State, target) = (GOST_NIL, null);

    public void Update(float dt)
    {
        switch (State)
        {
            case GOST_INIT:
                ChooseTarget();
                break;
            case GOST_MOVE_CAM:
                MoveCamera(dt);
                break;
            case GOST_ANIM:
                SlowDown();
                break;
            case GOST_SHOW_UI:
                Finish();
                break;
        }
    }

    private void ChooseTarget()
    {
        // Tags name the bases as side 1 sees them.
        bool isMirrored = host.gOrvRoots?.Battle.startInfo?.pvpTeamID == 2;
        // For side 1 a win picks the failed group. For side 2 both flags are true on a win, so it
        // picks the success group.
        List<QorUnit> bases = host.GameWin != isMirrored ? QorUnitMgr.Instance.mFailedGroupUnits : QorUnitMgr.Instance.mSuccessGroupUnits;
        target = bases.Find(static view => view != null && view.IsDead);
        // If there are bases but none is dead, MoveCamera finds no target and moves on a tick
        // later.
        State = bases.Count > 0 ? GOST_MOVE_CAM : GOST_ANIM;
        host.GetFireline()?.Active = false;
        GuideManager.instance.Finish();
        if (!host.GameWin && host.Entity != null)
            host.Entity.PostEffect?.TweenGary(true, GreySeconds);
        SceneManager.BattleMenu?.CallFunc("FadeOutUI");
    }

    private void MoveCamera(float dt)
    {
        if (target == null)
        {
            State = GOST_ANIM;
            return;
        }
        // The position is sent once; later ticks only count the time.
        bool isFirst = cameraTime is null;
        cameraTime = (cameraTime ?? 0) + dt;
        if (cameraTime >= CameraSeconds)
            State = GOST_ANIM;
        if (isFirst)
            SceneManager.BattleMenu?.CallFunc("SetCameraFollowPosition", target.Owner.Position);
    }

    private void SlowDown()
    {
        slowMotionStart ??= GameTime.realTime;
        if (target != null)
            target.Syncer.Command("dead");
        // Cleared so that the next ticks don't send the command again.
        target = null;
        float left = 1 - (GameTime.realTime - slowMotionStart.Value) / SceneManager.GameOverAnimTotalTime;
        if (left > 0)
        {
            // The cube makes time slow quickly at first: halfway through, left is 0.5 and its cube
            // 0.125, so the scale is already seven eighths of the way down to the minimum.
            GameTime.timeScale = Maths.Lerp(SceneManager.GameOverMinTimeScale, 1, left * left * left);
            return;
        }
        GameTime.timeScale = 1;
        BattleViews.Freeze();
        State = GOST_SHOW_UI;
    }

    private void Finish()
    {
        // Reset before the callback, so that a handler which calls Begin isn't overwritten.
        State = GOST_NIL;
        // Comes before the victory sound because it also empties the sound cache.
        AudioManager.Instance.StopMusic();
        if (host.GameWin)
            AudioManager.Instance.PlayCommonSfx("victory", 1, false);
        host.onGameOver?.Invoke();
    }
}
