/// <summary>
/// A real-time clip that tints the widget beside it: the clip animates <see cref="colorTint"/>. Switch off the player's
/// <see cref="ClipPlayer.PlaysOnEnable"/>.
/// </summary>
public class PliqAnimation : TimescaleIndependentAnimation
{
    public bool playAutomatically = true;

    /// <summary>Templates may set it; it has no effect.</summary>
    public bool restoreAfterAnimationEnd;

    public bool animatedColor = true, animatedAlpha = true;
    public Color colorTint = Color.White;

    private Widget? widget;
    private Color firstColor;
    private bool mStarted;

    protected override void OnCreate()
    {
        widget = Get<Widget>();
        firstColor = colorTint;
        if (widget == null)
            Enabled = false;
    }

    protected override void OnStart()
    {
        mStarted = true;
        PlayAutomatically();
    }

    protected override void OnEnabled()
    {
        if (mStarted)
            PlayAutomatically();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (isPlaying)
            Tint(colorTint);
    }

    /// <summary>The clip writes the tint after the updates: without this its last value would never reach the widget.</summary>
    protected override void OnAnimationComplete()
    {
        Tint(colorTint);
        base.OnAnimationComplete();
    }

    private void PlayAutomatically()
    {
        if (!playAutomatically || isPlaying)
            return;
        Play();
        Tint(firstColor);
    }

    private void Tint(Color color)
    {
        if (widget == null)
            return;
        if (animatedAlpha)
            widget.Alpha = color.A;
        if (animatedColor)
            widget.Color = color;
    }
}
