/// <summary>How a step comes and goes when its row asks for a fade: two bars slide in, then the panel appears, and back.</summary>
internal static class GuideFade
{
    /// <summary>How long the step waits for either, whatever its tweens take.</summary>
    public const float Seconds = 1;

    public static bool FadesIn(GuideInfoData row) => row._guide_fadeinout?.Split(',') is ["1", ..];

    public static bool FadesOut(GuideInfoData row) => row._guide_fadeinout?.Split(',') is [_, "1", ..];

    public static void PlayIn(SceneObject? display)
    {
        if (FindTweens(display) is not var (top, bottom, panel))
            return;
        UiEventHandler.Add(top.Finished, panel.PlayForward, once: true);
        top.PlayForward();
        bottom.PlayForward();
    }

    public static void PlayOut(SceneObject? display)
    {
        if (FindTweens(display) is not var (top, bottom, panel))
            return;
        UiEventHandler.Add(panel.Finished, top.PlayReverse, once: true);
        UiEventHandler.Add(panel.Finished, bottom.PlayReverse, once: true);
        panel.PlayReverse();
    }

    private static (Tween Top, Tween Bottom, Tween Panel)? FindTweens(SceneObject? display) =>
        display?.FindChild("black_top/black")?.Get<PositionTween>() is { } top &&
        display.FindChild("black_bottom/black")?.Get<PositionTween>() is { } bottom &&
        display.FindChild("bg")?.Get<AlphaTween>() is { } panel
            ? (top, bottom, panel)
            : null;
}
