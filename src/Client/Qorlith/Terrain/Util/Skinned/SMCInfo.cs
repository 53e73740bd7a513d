namespace Qorlith;

/// <summary>
/// A building, monster or vehicle that a <see cref="SkinMeshCombine"/> draws. It is hidden by moving it far below the ground,
/// never by deactivating it: its vertices stay in the combined mesh and follow its bones.
/// </summary>
public sealed class SMCInfo : Component
{
    private const float WanderRange = 15, FadeSeconds = 0.2f;
    private const string IdleClip = "idle", WalkClip = "walk", StandClip = "stand";

    public static readonly Vector3 HidePos = new(0, -1000, 0);

    /// <summary>The build code of a building, the path id of a vehicle.</summary>
    public int smc_id;

    /// <summary>Its combiner and its place there; -1 without one.</summary>
    public int indexCombiner, index;

    /// <summary>Its template's number and its index in that pool.</summary>
    public int poolID, indexPool;

    /// <summary>Whether it wanders. That takes <see cref="AnimationBones"/> and the clips "idle", "walk" and "stand".</summary>
    public bool IsAnimationLoop;

    /// <summary>The part that turns towards where it walks.</summary>
    public SceneObject? AnimationBones;

    /// <summary>The tile that it was placed for, not wrapped.</summary>
    public int wPosX, wPosY;

    /// <summary>Whether it stands for a footprint of several tiles.</summary>
    public bool IsMulit;

    /// <summary>The centre of that footprint.</summary>
    public Vector3 CenterWPos;

    /// <summary>Its tile within that footprint.</summary>
    public int mX, mY;

    /// <summary>Disabled: the combiner takes only its bones.</summary>
    public SkinnedRenderer? smr;

    /// <summary>Shown at the lowest quality, which draws no real shadows.</summary>
    public SceneObject? LowShadow;

    public ClipPlayer? anim;
    public StateAnimator? animator;
    public WorldMapAnimationStatus worldMapAnimationStatus;

    /// <summary>Whether its wandering is set up.</summary>
    public bool isActive;

    /// <summary>Whether it is placed and in use.</summary>
    public bool isValid;

    public readonly AnimationRect animationRect = new();

    private readonly Random random = new();
    private float timer;
    private bool hasStartedTween;
    private Vector3 target;

    public SceneObject trf => Owner;
    public SceneObject obj => Owner;

    /// <summary>Holds its floating label. The pool makes it before the object is first used.</summary>
    public WorldHUDMgr HUD { get; set; } = null!;

    public void Clear() => smc_id = index = indexPool = poolID = indexCombiner = -1;

    public void ClearRenderInfo()
    {
        index = indexCombiner = -1;
        isValid = false;
    }

    /// <summary>Starts it where it stands.</summary>
    public void Active()
    {
        if (anim != null)
            StartClips(anim);
        if (animator != null)
        {
            animator.Enabled = true;
            animator.Play();
        }
        HUD.Show();
    }

    /// <summary>Stops and hides it.</summary>
    public void Reset()
    {
        isValid = false;
        if (IsAnimationLoop)
            StopWandering();
        Owner.Position = HidePos;
        if (anim != null)
        {
            anim.Enabled = false;
            anim.StopAll();
        }
        if (animator != null)
        {
            animator.Enabled = false;
            animator.Stop();
        }
        HUD.Hide();
    }

    /// <summary>Puts a wandering object back to its start.</summary>
    public void ResetActive()
    {
        if (!IsAnimationLoop)
            return;
        Owner.LocalPosition = animationRect.StartPosition;
        AnimationBones!.LocalEuler = animationRect.StartRotation;
        anim!.Enabled = true;
        BeginIdle();
        anim.Play(IdleClip);
    }

    /// <summary>Labels run scripts, and their errors must not cost the object.</summary>
    internal void CreateLabel(int hudType, int dataIndex)
    {
        var holder = new SceneObject("HUD");
        holder.SetParent(Owner, keepWorldTransform: false);
        holder.Rotation = Quaternion.Identity;
        HUD = holder.Add<WorldHUDMgr>();
        try
        {
            HUD.InitializeHUD((WorldHUDType)hudType, dataIndex);
        }
        catch (Exception failure)
        {
            SkipLabel(failure);
        }
    }

    /// <inheritdoc cref="CreateLabel"/>
    internal void RefreshLabel(int hudType, int dataIndex)
    {
        try
        {
            HUD.RefreshHUD((WorldHUDType)hudType, dataIndex);
        }
        catch (Exception failure)
        {
            SkipLabel(failure);
        }
    }

    protected override void OnUpdate()
    {
        if (!IsAnimationLoop || timer <= 0)
            return;
        switch (worldMapAnimationStatus)
        {
            case WorldMapAnimationStatus.Idle:
                UpdateIdle();
                break;
            case WorldMapAnimationStatus.Run:
                UpdateRun();
                break;
            case WorldMapAnimationStatus.Show:
                UpdateShow();
                break;
        }
    }

    private void SkipLabel(Exception failure) => MapLog.Skipped($"The label of {Name}, which failed with \"{failure.Message}\",");

    private void StartClips(ClipPlayer player)
    {
        // Rebels stand in crowds, which must not move in step.
        if (player.Name.Contains("panjun", StringComparison.Ordinal) && player.State(IdleClip) is { } idle)
            idle.NormalizedTime = random.Next(10) / 10f;
        player.Enabled = true;
        if (!IsAnimationLoop)
        {
            player.Play();
            return;
        }
        isActive = true;
        player.BindAll();
        Vector3 start = Owner.LocalPosition;
        (animationRect.minX, animationRect.maxX) = (start.X - WanderRange, start.X + WanderRange);
        (animationRect.minY, animationRect.maxY) = (start.Z - WanderRange, start.Z + WanderRange);
        animationRect.StartPosition = start;
        animationRect.StartRotation = AnimationBones!.LocalEuler;
        BeginIdle().NormalizedTime = 0;
        player.Play(IdleClip);
    }

    private void StopWandering()
    {
        worldMapAnimationStatus = WorldMapAnimationStatus.Stop;
        Tween.StopAll(Owner);
        Tween.StopAll(AnimationBones!);
        isActive = hasStartedTween = false;
        AnimationBones!.LocalEuler = animationRect.StartRotation;
    }

    private ClipState BeginIdle()
    {
        ClipState idle = anim!.State(IdleClip)!;
        idle.Wrap = ClipWrap.Once;
        timer = idle.Length;
        worldMapAnimationStatus = WorldMapAnimationStatus.Idle;
        return idle;
    }

    private void UpdateIdle()
    {
        if (!hasStartedTween)
        {
            hasStartedTween = true;
            target.X = animationRect.minX + random.Next(1, 100) * 0.01f * (animationRect.maxX - animationRect.minX);
            target.Z = animationRect.minY + random.Next(1, 100) * 0.01f * (animationRect.maxY - animationRect.minY);
            TurnToTarget();
        }
        if (!CountDown())
            return;
        timer = random.Next(2, 5);
        anim!.CrossFade(WalkClip, FadeSeconds);
        Tween.StopAll(AnimationBones!);
        hasStartedTween = false;
        worldMapAnimationStatus = WorldMapAnimationStatus.Run;
    }

    private void UpdateRun()
    {
        if (!hasStartedTween)
        {
            hasStartedTween = true;
            LinearTween<PositionTween>(Owner).Begin(timer, target);
        }
        if (!CountDown())
            return;
        timer = anim!.State(StandClip)!.Length;
        anim.CrossFade(StandClip, FadeSeconds);
        Tween.StopAll(Owner);
        hasStartedTween = false;
        worldMapAnimationStatus = WorldMapAnimationStatus.Show;
    }

    private void UpdateShow()
    {
        if (!CountDown())
            return;
        BeginIdle();
        anim!.CrossFade(IdleClip, FadeSeconds);
    }

    private bool CountDown() => (timer -= Clock.Delta) <= 0;

    private void TurnToTarget()
    {
        Vector3 start = animationRect.StartRotation;
        Vector2 away = new Vector2(Owner.LocalPosition.X - target.X, Owner.LocalPosition.Z - target.Z).Normalized;
        float yaw = 270 + start.Y - Maths.Atan2(away.Y, away.X) * Maths.RadiansToDegrees;
        // The tween runs through angles as numbers, so give it the shorter way round.
        float current = AnimationBones!.Euler.Y;
        yaw = current + MathF.IEEERemainder(yaw - current, 360);
        LinearTween<RotationTween>(AnimationBones).Begin(timer, new(start.X, yaw, start.Z));
    }

    private static T LinearTween<T>(SceneObject moved) where T : VectorTween, new()
    {
        T tween = moved.Get<T>() ?? moved.Add<T>();
        tween.Easing = Easing.Linear;
        tween.UsesScaledTime = true;
        tween.WorldSpace = true;
        return tween;
    }
}
