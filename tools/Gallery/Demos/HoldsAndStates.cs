/*
 * Tries out the client's own components in one window, each set up by its own Add method: a
 * counter that runs while a button is held, a choice made by sliding, a switch to grey, a model
 * between two panels and clipped particles. Their callbacks are closures over local widgets, so
 * the class itself keeps no state. Several components are set up on inactive objects and then
 * activated.
 */
namespace Gallery.Demos;

/// <summary>The client's components for holding, sliding and greying, and a model and particles among widgets.</summary>
public sealed class HoldsAndStates : WidgetDemo
{
    public override int FramesToScreenshot => 40;

    protected override void Build()
    {
        Sprite window = AddSprite(Root, "window", 0, 0, 1160, 640);
        Controls.Title(window, "Holds and states");
        AddCounter(window);
        AddChoices(window);
        AddGraySwitch(window);
        AddModel(window);
        AddClippedSparks(window);
    }

    private static void AddCounter(Component window)
    {
        AddLabel(window, "Hold the button", -370, 215, 18);
        Label count = AddLabel(AddSprite(window, "counter", -440, 140, 130, 50, 1), "0", 0, 0, 24);
        Button button = Controls.AddButton(window, "More", -280, 140);
        EventListener.Of(button.Owner);
        UIHoldClick hold = button.Add<UIHoldClick>();
        // The callback captures this variable, so the count lives on after the method has
        // returned.
        int held = 0;
        (hold.Interval, hold.OnHoldClick) = (0.08f, _ => count.Text = $"{++held}");
    }

    private static void AddChoices(Component window)
    {
        Label caption = AddLabel(window, "Press, slide, release", 0, 215, 18);
        string[] goods = ["gold", "oil", "food", "steel"];
        var targets = new SceneObject?[goods.Length];
        for (int i = 0; i < goods.Length; i++)
        {
            Sprite cell = AddSprite(window, "row", -120 + i * 80, 140, 74, 74, 1);
            AddSprite(cell, goods[i], 0, 0, 48, 48, 2);
            // The callback below reads this name to tell what was chosen.
            cell.Owner.Name = goods[i];
            UIPressSelected target = Solid(cell).Add<UIPressSelected>();
            (target.Normal, target.PressSelected, targets[i]) = ("row", "row-on", cell.Owner);
        }
        // The sender goes onto the caption, which stays inactive until the sender has its targets
        // and its glow.
        caption.Owner.Active = false;
        UIPressSelected sender = caption.Add<UIPressSelected>();
        (sender.Sender, sender.Targets, sender.PressObj) = (true, targets, AddSprite(window, "glow", 0, 0, 60, 60, 9).Owner);
        // The release may end on no target or on none of these; the caption then keeps its text.
        // By now every element of targets is filled, so null is never found among them.
        sender.OnPSelectedEndCallBack = chosen => caption.Text = targets.Contains(chosen) ? $"You chose {chosen!.Name}" : caption.Text;
        caption.Owner.Active = true;
    }

    private static void AddGraySwitch(Component window)
    {
        TextureWidget picture = Add<TextureWidget>(window, "picture", 370, 130, 280, 150, 1);
        picture.Texture = Game.Content.Load<Texture>("ui/evening");
        Label caption = AddLabel(window, "Click the picture", 370, 225, 22);
        (caption.GradientTop, caption.GradientBottom) = (new(1, 0.95f, 0.6f), new(1, 0.65f, 0.2f));
        UITexture2GrayController grayPicture = picture.Add<UITexture2GrayController>();
        UILabel2GrayController grayCaption = caption.Add<UILabel2GrayController>();
        // The caption's state decides: it is inverted and the result given to both, so the two
        // can't drift apart.
        EventListener.Of(Solid(picture)).Click = _ => grayPicture.IsGray = grayCaption.IsGray = !grayCaption.IsGray;
    }

    /// <summary>
    /// The order in depth is the point here: the stage has depth 1, the label's panel depth 2, and
    /// the soldier is to appear between them, in front of the one and behind the other.
    /// </summary>
    private static void AddModel(Component window)
    {
        // The soldier's material is lit, unlike the widgets around it.
        AddSun();
        AddLabel(window, "A model between two panels", -270, 10, 18);
        Panel stage = Lists.AddLayout<Panel>(window, "stage", -270, -150);
        stage.Depth = 1;
        AddSprite(stage, "panel", 0, 0, 500, 270);
        // Inactive so that AddRQueueRange is set before UI3DPanel becomes active.
        stage.Owner.Active = false;
        stage.Add<UI3DPanel>().AddRQueueRange = 2;
        stage.Owner.Active = true;
        SceneObject soldier = Soldier.Add(Soldier.Mesh(new(0.25f, 0.45f, 0.85f)), Paint("Lit", Color.White), default, phase: 0).Owner;
        soldier.SetParent(stage.Owner, keepWorldTransform: false);
        // The whole model moves to the layer of the widgets, and the scale of 150 brings it from
        // world units to theirs.
        soldier.SetLayerRecursively(Layer);
        (soldier.LocalPosition, soldier.LocalEuler, soldier.LocalScale) = (new(0, -115, 0), new(0, 200, 0), Vector3.One * 150);
        soldier.Add<UI3DObj>();
        Panel front = Lists.AddLayout<Panel>(stage, "front", 0, -95);
        front.Depth = 2;
        AddLabel(AddSprite(front, "tooltip", 0, 0, 180, 44), "Spearman", 0, 0).Color = Color.Black;
    }

    private static void AddClippedSparks(Component window)
    {
        AddLabel(window, "Particles clipped to a list: drag it", 270, 10, 18);
        (Panel panel, _) = Lists.AddView(window, new(20, -285, 500, 270), ScrollDirection.Horizontal);
        panel.Depth = 3;
        // The prizes stand 220 apart, from -150 to 730, which is wider than the view of 500, so
        // some start outside and must be clipped.
        for (int i = 0; i < 5; i++)
        {
            Sprite prize = AddSprite(panel, i % 2 == 0 ? "guild" : "bag", i * 220 - 150, 0, 120, 120, 3);
            // As a child of the prize, the effect scrolls along with it.
            Game.Content.Load<SceneObject>("effects/reward")!.Instantiate(prize.Owner).SetLayerRecursively(Layer);
        }
        // Added last, when all the particles are already below the panel.
        panel.Add<UIParticle>();
    }
}
