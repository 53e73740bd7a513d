/*
 * Registers the user interface's types with a script state, so that scripts can name them without
 * a module prefix. Four calls to ScriptState.Expose share the same module name and differ only in
 * their types. Registering runs none of the types' members, since those are resolved on first use.
 */
namespace Engine;

/// <summary>Widgets, controls and tweens: screens name them all the time, so they are globals of the scripts.</summary>
internal static class WidgetClasses
{
    /// <summary>
    /// Does nothing on a closed state, and throws on any thread but the state's own, because
    /// ScriptState.Expose checks that first.
    /// </summary>
    public static void Expose(ScriptState scripts)
    {
        scripts.Expose(
            "",
            typeof(UiArea), typeof(UiRect), typeof(UiRoot), typeof(UiCamera), typeof(Panel), typeof(Anchor),
            typeof(WidgetBounds), typeof(Depths),
            typeof(Widget), typeof(Label), typeof(Sprite), typeof(TextureWidget), typeof(CustomWidget), typeof(ParticleWidget),
            typeof(Atlas), typeof(SpriteAsset), typeof(Font), typeof(TextMarkup), typeof(RightToLeft));
        scripts.Expose(
            "",
            typeof(UiEvents), typeof(EventListener), typeof(UiEventHandler), typeof(Control), typeof(Button), typeof(Toggle),
            typeof(ToggledObjects), typeof(ProgressBar), typeof(Slider), typeof(ScrollBar), typeof(ScrollView), typeof(DragScroll),
            typeof(CenterOnChild), typeof(CenterOnClick), typeof(InputField), typeof(TextList), typeof(Typewriter),
            typeof(Grid), typeof(Table), typeof(WrapContent), typeof(UiViewport));
        scripts.Expose(
            "",
            typeof(Tween), typeof(AlphaTween), typeof(ColorTween), typeof(PositionTween), typeof(RotationTween), typeof(ScaleTween),
            typeof(TransformTween), typeof(WidthTween), typeof(HeightTween), typeof(FieldOfViewTween), typeof(OrthographicSizeTween),
            typeof(VolumeTween), typeof(Spring), typeof(PositionSpring), typeof(PanelSpring));
        // Listed so that scripts can write a value such as Easing.EaseInOut by name.
        scripts.Expose(
            "",
            typeof(Pivot), typeof(ClipMode), typeof(SpriteKind), typeof(FillDirection), typeof(Overflow), typeof(Alignment),
            typeof(TextEffect), typeof(GridSorting), typeof(ScrollDirection), typeof(InputKind), typeof(TweenRepeat), typeof(Easing));
    }
}
