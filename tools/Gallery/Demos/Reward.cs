namespace Gallery.Demos;

/// <summary>Particles on a screen: some shine behind a prize, others fly before it and before the text.</summary>
public sealed class Reward : WidgetDemo
{
    public override int FramesToScreenshot => 90;

    protected override void Build()
    {
        Sprite window = AddSprite(Root, "window", 0, 0, 560, 460);
        AddLabel(window, "Victory!", 0, 175, 44, depth: 5).Color = new(1, 0.86f, 0.45f);
        AddSprite(window, "guild", 0, 10, 150, 150, 3);
        AddSprite(window, "button", 0, -175, 190, 54, 4);
        AddLabel(window, "Take it", 0, -174, 22, depth: 5);
        SceneObject shine = Game.Content.Load<SceneObject>("effects/reward")!.Instantiate(window.Owner);
        shine.SetLayerRecursively(Layer);
        shine.LocalPosition = new(0, 10, 0);
    }
}
