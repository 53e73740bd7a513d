/*
 * Exercises buttons, sliders, toggles, text lists, custom and particle widgets, and the event
 * handlers that connect them. A test builds a small tree under the root with inherited helpers,
 * moves the pointer or presses keys, and lets frames pass before it compares values, colours or
 * draw order. Several objects are switched off while their components are added and set, so that
 * these start up with their final settings.
 */
namespace Engine.Tests;

public class ControlTests : UiTest
{
    [Fact]
    public void AButtonIsClickedUnlessItIsDisabled()
    {
        int clicks = 0;
        TextureWidget face = AddSolid(Root.Owner, "button");
        Button button = face.Add<Button>();
        UiEventHandler.Add(button.Clicked, () => clicks++);
        // Adds 100 per click, so a handler that Remove had left in place would give 101 instead of
        // 1.
        Action gone = () => clicks += 100;
        UiEventHandler.Add(button.Clicked, gone);
        UiEventHandler.Remove(button.Clicked, gone);
        Frames();

        PointTo(0, 0);
        Press();
        Frames(10);
        Assert.Equal(button.PressedColor, face.Color);
        Release();
        Assert.Equal(1, clicks);

        button.Enabled = false;
        Click(0, 0);
        Assert.Equal((1, button.DisabledColor), (clicks, face.Color));
    }

    [Fact]
    public void AButtonThatBeginsDisabledLooksSo()
    {
        TextureWidget face = AddSolid(Root.Owner, "button");
        // With the object off, the button is already disabled when it first becomes active and has
        // never shown its normal state.
        face.Owner.Active = false;
        Button button = face.Add<Button>();
        button.Enabled = false;
        face.Owner.Active = true;

        Assert.Equal(button.DisabledColor, face.Color);
    }

    [Fact]
    public void ASliderFollowsThePointerInSteps()
    {
        int changes = 0;
        TextureWidget track = AddSolid(Root.Owner, "slider", width: 200, height: 20);
        Slider slider = track.Add<Slider>();
        (slider.Foreground, slider.Thumb, slider.Steps) = (Add<TextureWidget>(track.Owner, "fill"), Add<TextureWidget>(track.Owner, "thumb"), 5);
        // Set before the handler is added, so it isn't among the changes counted.
        slider.Value = 0;
        UiEventHandler.Add(slider.Changed, () => changes++);
        Frames();

        PointTo(-40, 0);
        Press();
        // The track runs from -100 to 100, so -40 lies at 0.3 of it. Five steps allow 0, 0.25,
        // 0.5, 0.75 and 1; the nearest is 0.25, which puts the thumb at -100 + 0.25 * 200 = -50.
        Assert.Equal((0.25f, -50), (slider.Value, slider.Thumb!.Owner.LocalPosition.X));
        PointTo(500, 0);
        Release();
        Type(Key.Left);

        // A pointer beyond the end gives 1, and the left key goes one step back to 0.75. The three
        // changes are those to 0.25, 1 and 0.75.
        Assert.Equal((0.75f, 3, new Rect(0, 0, 0.75f, 1).Width), (slider.Value, changes, slider.Foreground!.DrawRegion.Width));
    }

    [Fact]
    public void OneToggleOfAGroupIsOnAndShowsItsPage()
    {
        Toggle[] tabs = new Toggle[2];
        SceneObject[] pages = new SceneObject[2];
        for (int i = 0; i < 2; i++)
        {
            pages[i] = AddObject(Root.Owner, "page");
            SceneObject tab = AddSolid(Root.Owner, "tab", i * 100).Owner;
            tabs[i] = tab.Add<Toggle>();
            tabs[i].Group = 3;
            tab.Active = false;
            // Null is what a template leaves of a reference that it can't resolve.
            tab.Add<ToggledObjects>().On = [null!, pages[i]];
            tab.Active = true;
        }
        tabs[0].Value = true;
        Frames();
        Assert.True(pages[0].Active && !pages[1].Active);

        Click(100, 0);
        Assert.True(!tabs[0].Value && tabs[1].Value && !pages[0].Active && pages[1].Active);
        // A click on the tab that is on doesn't switch it off, since that would leave the group
        // with none.
        Click(100, 0);
        Assert.True(tabs[1].Value);
    }

    [Fact]
    public void ATextListShowsTheLatestAndScrollsBack()
    {
        SceneObject sceneObject = AddObject(Root.Owner, "list");
        Panel panel = sceneObject.Add<Panel>();
        (panel.Clipping, panel.ClipArea) = (ClipMode.Hard, new(0, 0, 300, 100));
        Label label = Add<Label>(sceneObject, "label", 0, 0, 300, 10);
        sceneObject.Active = false;
        TextList list = sceneObject.Add<TextList>();
        (list.Label, list.MaxTexts) = (label, 20);
        sceneObject.Active = true;
        for (int i = 0; i < 30; i++)
            list.Add($"text {i}");
        Frames();

        // Of 30 texts the last 20 are kept, numbers 10 to 29.
        Assert.StartsWith("text 10\n", label.Text);
        Assert.Equal(0, label.Owner.LocalPosition.Y);
        list.Scrolled = 1;
        Frames();
        // Unscrolled, the label's lower edge rests at 0, the bottom of the clipping area. Scrolled
        // fully back, its upper edge meets the area's top at 100, where the oldest text is.
        Assert.Equal(100, label.Owner.LocalPosition.Y + label.Height, 0.1f);
        list.Clear();
        Frames();
        Assert.Equal("", label.Text);
    }

    [Fact]
    public void AWidgetCanBeFilledByItsClass()
    {
        Mesh? mesh = null;
        Device.OnDraw = frame =>
        {
            // Keeps the latest mesh drawn; commands without one leave it as it is.
            foreach (DrawCommand command in frame.Commands)
                mesh = command.Mesh ?? mesh;
        };
        Tiles tiles = Add<Tiles>(Root.Owner, "tiles", 10);
        // The second argument is the index at which this widget's own vertices begin in the lists,
        // so only its first corner becomes half transparent.
        tiles.Filled = static (_, before, positions, _, colors) => colors[before] = new Color(1, 0, 0, 0.5f).ToBytes();
        Frames();

        // The unit square from OnFill comes out moved by the widget's position, 10 to the right.
        Assert.Equal([new(10, 0, 0), new(10, 1, 0), new(11, 1, 0), new(11, 0, 0)], mesh!.Positions);
        // Rounded, because half of 255 is no whole number and the byte can't hold exactly 0.5.
        Assert.Equal([0.5f, 1, 1, 1], mesh.Colors.Select(static color => MathF.Round(color.A, 1)));
    }

    [Fact]
    public void ParticlesSortBetweenTheWidgetsAroundThem()
    {
        Add<TextureWidget>(Root.Owner, "low").Texture = new Texture(4, 4);
        Add<TextureWidget>(Root.Owner, "high").Texture = new Texture(4, 4);
        Root.Owner.Child(2).Get<Widget>()!.Depth = 9;
        SceneObject smoke = AddObject(Root.Owner, "smoke");
        smoke.Add<MeshRenderer>().SharedMaterial = new(Shader.Find("Unlit")!);
        smoke.Add<ParticleWidget>().Depth = 5;
        SceneObject sparks = AddObject(smoke, "sparks");
        sparks.Add<MeshRenderer>().SharedMaterial = new(Shader.Find("Unlit")!);
        sparks.Add<ParticleWidget>().Depth = 12;
        Frames();

        Panel panel = Panel.Of(smoke)!;
        // By depth the order is low, smoke at 5, high at 9 and sparks at 12. These are four draws,
        // with smoke second and sparks last, at offsets 1 and 3 from the panel's first queue.
        Assert.Equal((4, panel.StartingQueue + 1), (panel.DrawCount, smoke.Get<MeshRenderer>()!.Material!.RenderQueue));
        Assert.Equal(panel.StartingQueue + 3, sparks.Get<MeshRenderer>()!.Material!.RenderQueue);

        // What moves the outer ones leaves the inner ones alone, and so does what is added to them.
        smoke.Get<Widget>()!.Depth = 10;
        Frames();
        MeshRenderer late = AddObject(smoke, "late").Add<MeshRenderer>();
        late.SharedMaterial = new(Shader.Find("Unlit")!);
        Frames();
        // At depth 10 smoke comes after high and takes offset 2. The late renderer has no particle
        // widget of its own and follows smoke, while sparks has one and keeps offset 3.
        Assert.Equal(panel.StartingQueue + 2, late.Material!.RenderQueue);
        Assert.Equal(panel.StartingQueue + 3, sparks.Get<MeshRenderer>()!.Material!.RenderQueue);
    }

    /// <summary>Content files name handlers, and an overflowing stack would end the program.</summary>
    [Fact]
    public void AHandlerThatRaisesItsOwnEventIsCutShort()
    {
        Button button = AddSolid(Root.Owner, "button").Add<Button>();
        // OnClick raises Clicked, which calls OnClick on the same button again, and so on without
        // end.
        button.Clicked.Add(new() { Target = button, Method = "OnClick" });

        Assert.True(button.Owner.Send("OnClick"));

        // However deep the calls went, a single problem is reported, and Send still returns true.
        Assert.Contains("Insufficient stack", Assert.Single(TakeProblems()));
    }

    [Fact]
    public void AHandlerRemovedDuringAnEventIsNotCalled()
    {
        var told = new List<string>();
        var handlers = new List<UiEventHandler>();
        Action second = () => told.Add("second");
        UiEventHandler.Add(handlers, () => UiEventHandler.Remove(handlers, second));
        UiEventHandler.Add(handlers, second);
        UiEventHandler.Add(handlers, () => told.Add("third"), once: true);
        UiEventHandler.Raise(handlers, Root.Owner);
        UiEventHandler.Raise(handlers, Root.Owner);
        // The first handler takes out the second before its turn comes, in the midst of the event.
        // The third is added for one call, so the second Raise no longer reaches it.
        Assert.Equal(["third"], told);
    }

    private sealed class Tiles : CustomWidget
    {
        public override void OnFill(List<Vector3> positions, List<Vector2> uvs, List<uint> colors)
        {
            // The three lists run in parallel, one entry per corner, so each gets four.
            positions.AddRange([new(0, 0, 0), new(0, 1, 0), new(1, 1, 0), new(1, 0, 0)]);
            uvs.AddRange([default, default, default, default]);
            colors.AddRange([~0u, ~0u, ~0u, ~0u]);
        }
    }
}
