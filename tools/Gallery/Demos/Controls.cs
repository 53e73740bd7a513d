/*
 * Fills one window with working widgets: buttons, toggles, sliders, a bar, a chat and a scrolling
 * list. Build places them through the small Add methods, which put sprites, labels and colliders
 * together and then add the component that reacts. The buttons and the rows of the list report in
 * the label told, so Build creates it before it connects any of them. Title and AddButton also
 * serve another demo.
 */
namespace Gallery.Demos;

/// <summary>What players press, drag and read: try them by hand.</summary>
public sealed class Controls : WidgetDemo
{
    /// <summary>
    /// Set in Build; AddList isn't static because its rows write to this label.
    /// </summary>
    private Label told = null!;

    protected override void Build()
    {
        Sprite window = AddSprite(Root, "window", 0, 0, 1100, 620);
        Title(window, "Controls");
        told = AddLabel(window, "Click, drag and scroll.", 0, -270, 20);

        UiEventHandler.Add(AddButton(window, "Attack", -400, 170).Clicked, () => told.Text = "Attack!");
        AddButton(window, "Retreat", -400, 100).Enabled = false;
        UiEventHandler.Add(AddButton(window, "Reinforce", -400, 30).Clicked, () => told.Text = "[ffd060]Reinforcements[-] are on their way.");

        // The toggles share a group, and just the second of them starts with its value set.
        for (int i = 0; i < 3; i++)
        {
            Toggle toggle = AddToggle(window, $"Formation {i + 1}", -160, 170 - i * 55);
            toggle.Group = 7;
            toggle.Value = i == 1;
        }

        AddSlider(window, "Music", 200, 160, 0.7f);
        AddSlider(window, "Effects", 200, 90, 0.35f);
        ProgressBar bar = AddBar(window, 200, 20, 0.62f);
        AddLabel(bar, "62 %", 0, 0, 16, depth: 8);
        AddChat(window);
        AddList(window);
    }

    internal static void Title(Component below, string text)
    {
        Label title = AddLabel(below, text, 0, 272, 28);
        (title.Font, title.GradientTop, title.GradientBottom) = (Font.Bold, new(1, 0.95f, 0.75f), new(0.95f, 0.65f, 0.25f));
        (title.Effect, title.EffectSize) = (TextEffect.Shadow, 2);
    }

    /// <summary>
    /// The face carries the sprite, the collider and the button, while the text is a child one
    /// depth above it. The collider is added first, so that RefitCollider has one to fit to the
    /// face.
    /// </summary>
    internal static Button AddButton(Component below, string text, float x, float y)
    {
        Sprite face = AddSprite(below, "button", x, y, 190, 54, 1);
        face.Owner.Add<BoxCollider>();
        face.RefitCollider();
        Label label = AddLabel(face, text, 0, 1, 21, depth: 2);
        (label.Font, label.Effect, label.EffectColor) = (Font.Bold, TextEffect.Shadow, new(0.35f, 0.15f, 0, 0.8f));
        return face.Add<Button>();
    }

    private static Toggle AddToggle(Component below, string text, float x, float y)
    {
        Sprite box = AddSprite(below, "input", x, y, 36, 36, 1);
        AddLabel(box, text, 28, 0, 20, Pivot.Left);
        BoxCollider collider = box.Owner.Add<BoxCollider>();
        // The collider must cover the text too, so it isn't fitted to the box: centred at 70 and
        // 190 wide, it reaches from -25 to 165, while the box ends at 18 and the text starts at
        // 28.
        box.FitsCollider = false;
        (collider.Center, collider.Size) = (new(70, 0, 0), new(190, 40, 0));
        Toggle toggle = box.Add<Toggle>();
        toggle.Checkmark = AddSprite(box, "check", 0, 0, 28, 28, 2);
        // The check starts out transparent, before any value is given to the toggle.
        toggle.Checkmark.Alpha = 0;
        return toggle;
    }

    private static ProgressBar AddBar(Component below, float x, float y, float value)
    {
        Sprite groove = AddSprite(below, "bar", x, y, 260, 22, 1);
        ProgressBar bar = groove.Add<ProgressBar>();
        // The filling is 6 units smaller than the groove both ways, which leaves a rim of 3.
        bar.Foreground = AddSprite(groove, "bar-fill", 0, 0, 254, 16, 2);
        bar.Value = value;
        return bar;
    }

    private static void AddSlider(Component below, string text, float x, float y, float value)
    {
        AddLabel(below, text, x - 130, y + 26, 17, Pivot.Left);
        Sprite groove = AddSprite(below, "bar", x, y, 260, 16, 1);
        // The collider is larger than the groove on purpose: 290 wide, it goes 15 units past each
        // end, so that the knob, 30 wide, can still be grabbed there.
        groove.FitsCollider = false;
        groove.Owner.Add<BoxCollider>().Size = new(290, 40, 0);
        Slider slider = groove.Add<Slider>();
        slider.Foreground = AddSprite(groove, "bar-fill", 0, 0, 256, 12, 2);
        slider.Thumb = AddSprite(groove, "knob", 0, 0, 30, 30, 3);
        slider.Value = value;
    }

    /// <summary>A list of texts with a field that adds to it.</summary>
    private static void AddChat(Component below)
    {
        Sprite back = AddSprite(below, "input", -150, -120, 700, 150, 1);
        back.Owner.Add<BoxCollider>();
        back.RefitCollider();
        // The texts get a panel of their own because they are clipped: its area of 680 by 140
        // stays within the background of 700 by 150.
        var sceneObject = new SceneObject("texts") { Layer = Layer };
        sceneObject.SetParent(back.Owner, keepWorldTransform: false);
        Panel panel = sceneObject.Add<Panel>();
        (panel.Depth, panel.Clipping, panel.ClipArea) = (1, ClipMode.Hard, new(-340, -70, 680, 140));
        Label label = Add<Label>(panel, "label", 0, 0, 680, 0);
        label.FontSize = 17;
        // The object is inactive while the list is added, so that the list has its label before it
        // becomes active. Lines are added only after that.
        sceneObject.Active = false;
        TextList list = sceneObject.Add<TextList>();
        list.Label = label;
        sceneObject.Active = true;
        list.Add("[ffd060]Ann:[-] The bridge is ours. Who can hold it until tonight?");
        list.Add("[80d0ff]小林:[-] 我们的援军十分钟后到达。");
        list.Add("[80d0ff]Boris:[-] Иду к вам с тремя колоннами.");

        Sprite line = AddSprite(below, "input", -150, -222, 700, 40, 1);
        line.Owner.Add<BoxCollider>();
        line.RefitCollider();
        Label typed = Add<Label>(line, "typed", -338, 0, 676, 30, 2);
        (typed.Pivot, typed.FontSize) = (Pivot.Left, 18);
        // As with the list above, the field gets its label and default text before it becomes
        // active.
        line.Owner.Active = false;
        InputField field = line.Owner.Add<InputField>();
        (field.Label, field.DefaultText) = (typed, "Write to your guild");
        line.Owner.Active = true;
        UiEventHandler.Add(field.Submitted, () =>
        {
            // Escaping keeps brackets that someone types from acting as markup, and it comes
            // before shaping, which may reorder the text. The coloured name stays outside both
            // calls. The field is emptied last, as its text is read here.
            list.Add("[ffd060]You:[-] " + RightToLeft.Shape(TextMarkup.Escape(field.Text)));
            field.Text = "";
        });
        field.Text = "On my way with 1,250 soldiers";
        field.IsFocused = true;
    }

    /// <summary>
    /// The background holds two children: the clipped panel with the view and its rows, and the
    /// track of the scroll bar. The bar lies outside the panel, so it is neither clipped nor
    /// scrolled.
    /// </summary>
    private void AddList(Component below)
    {
        Sprite back = AddSprite(below, "input", 455, 60, 170, 330, 1);
        back.Owner.Add<BoxCollider>();
        back.RefitCollider();
        var sceneObject = new SceneObject("list") { Layer = Layer };
        sceneObject.SetParent(back.Owner, keepWorldTransform: false);
        Panel panel = sceneObject.Add<Panel>();
        (panel.Depth, panel.Clipping, panel.ClipArea, panel.Softness) = (1, ClipMode.Soft, new(-80, -158, 160, 316), new(0, 10));
        ScrollView view = sceneObject.Add<ScrollView>();
        // Dragging the background moves the view, which lies on its child.
        back.Add<DragScroll>().View = view;
        var rows = new SceneObject("rows") { Layer = Layer };
        rows.SetParent(sceneObject, keepWorldTransform: false);
        // The first row is centred at 120 and 56 high, so its top is at 148, just below the soft
        // edge of 10 units under the panel's top at 158. The shift of 8 to the left makes room for
        // the scroll bar.
        rows.LocalPosition = new(-8, 120, 0);
        Grid grid = rows.Add<Grid>();
        (grid.IsVertical, grid.CellHeight) = (true, 62);
        // Twelve rows of 62 take 744 units, more than the 316 in view, so there is something to
        // scroll.
        for (int i = 0; i < 12; i++)
        {
            // A copy for each row: the handler runs later, and by then the loop's own i would be
            // 12 for all of them.
            int number = i + 1;
            Sprite row = AddSprite(grid, "button-off", 0, 0, 128, 56, 1);
            row.Owner.Add<BoxCollider>();
            row.RefitCollider();
            AddSprite(row, i % 2 == 0 ? "guild" : "star", -38, 0, 36, 36, 2);
            AddLabel(row, $"Unit {number}", 18, 0, 17);
            UiEventHandler.Add(row.Add<Button>().Clicked, () => told.Text = $"Unit {number} reports.");
        }
        Sprite track = AddSprite(back, "scroll", 74, 0, 12, 306, 2);
        track.Owner.Add<BoxCollider>();
        track.RefitCollider();
        ScrollBar bar = track.Add<ScrollBar>();
        bar.Direction = FillDirection.Down;
        bar.Foreground = AddSprite(track, "scroll-knob", 0, 0, 12, 302, 3);
        view.VerticalBar = bar;
    }
}
