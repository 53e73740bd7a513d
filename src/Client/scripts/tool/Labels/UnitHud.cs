/// <summary>A unit's health bar, with a second bar that trails behind it. It fades out a while after it was last shown.</summary>
public class UnitHud : Component
{
    public const float SHOW_LAST_TIME = 3;
    public const float SHOW_FAST_LAST_TIME = 0.3f;

    private const float Hidden = -1;
    private const float TrailSeconds = 0.5f, TrailDelay = 0.5f;

    private readonly ScreenFollower follower = new();
    private Widget? hpFrame;
    private Tween? fade;
    private ProgressBar? hpSlider, hpSubSlider;
    private float mShowTime = Hidden;

    /// <summary>Still true while it fades out.</summary>
    private bool mIsShow;

    /// <summary>It lasts <see cref="SHOW_FAST_LAST_TIME"/> instead of <see cref="SHOW_LAST_TIME"/>.</summary>
    public bool FastLastTime { get; set; }

    /// <summary>Time doesn't hide it.</summary>
    public bool AlwaysShow { get; set; }

    /// <summary>Fades in unless it is shown already, and restarts its timer.</summary>
    public void Show()
    {
        if (mShowTime == Hidden)
        {
            Owner.Active = true;
            Fade(isIn: true);
        }
        (mShowTime, mIsShow) = (0, true);
        follower.Follow(Owner);
    }

    /// <param name="_now">Without fading.</param>
    public void Hide(bool _now)
    {
        mShowTime = Hidden;
        if (!_now && fade != null)
        {
            Fade(isIn: false);
            return;
        }
        fade?.Enabled = false;
        (Owner.Active, mIsShow) = (false, false);
    }

    /// <summary>Ignored when either is 0.</summary>
    public void SetSize(int _width, int _height)
    {
        if (_width == 0 || _height == 0)
            return;
        foreach (Widget? widget in (ReadOnlySpan<Widget?>)[hpFrame, hpSlider?.Foreground, hpSubSlider?.Foreground])
        {
            if (widget != null)
                (widget.Width, widget.Height) = (_width, _height);
        }
    }

    /// <summary>Follows the unit's child "hp".</summary>
    public void SetTarget(Camera? _targetCamera, SceneObject _targetUnit) => follower.SetTarget(_targetCamera, _targetUnit.FindChild("hp"));

    /// <summary>Puts it over a point of the world, once.</summary>
    public void SetTarget(Camera? _targetCamera, Vector3 pos) => follower.Place(Owner, _targetCamera, pos);

    /// <param name="_percent">From 0 to 1.</param>
    public void SetHp(float _percent)
    {
        hpSlider?.Value = _percent;
        if (hpSubSlider != null)
            UIAnimManager.instance.AddUIProgressBarAnim(hpSubSlider, hpSubSlider.Value, _percent, TrailSeconds, TrailDelay);
    }

    /// <summary>Sets both bars at once.</summary>
    public void InitHp(float _percent)
    {
        hpSlider?.Value = _percent;
        hpSubSlider?.Value = _percent;
    }

    public void StopAnim() => hpSubSlider?.Get<UIPBAnimController>()?.Stop();

    /// <summary>Prepares a used label for another unit: a bar that still trailed for the last one would ignore the next hit.</summary>
    internal void ResetAnim() => hpSubSlider?.Get<UIPBAnimController>()?.Reset();

    protected override void OnCreate()
    {
        SceneObject? frame = Owner.FindChild("hud frame");
        (hpFrame, fade) = (frame?.Get<Widget>(), frame?.Get<AlphaTween>());
        hpSlider = frame?.FindChild("hp slider")?.Get<ProgressBar>();
        hpSubSlider = frame?.FindChild("hp sub slider")?.Get<ProgressBar>();
        hpSlider?.Owner.Active = true;
        hpSubSlider?.Owner.Active = true;
    }

    protected override void OnLateUpdate()
    {
        if (mShowTime == Hidden)
        {
            if (mIsShow && fade is { Enabled: false })
                Hide(true);
        }
        else if (!AlwaysShow)
        {
            mShowTime += GameTime.deltaTime;
            if (mShowTime >= (FastLastTime ? SHOW_FAST_LAST_TIME : SHOW_LAST_TIME))
                Hide(false);
        }
        if (mIsShow)
            follower.Follow(Owner);
    }

    /// <summary>A fade that is under way turns round where it is.</summary>
    private void Fade(bool isIn)
    {
        if (fade == null)
            return;
        if (!fade.IsActive)
            fade.GoTo(isIn ? 0 : 1);
        fade.Play(isIn);
    }
}
