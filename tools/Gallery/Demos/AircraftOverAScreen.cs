namespace Gallery.Demos;

/// <summary>The client's plane camera: aircraft rendered into a texture, which a screen shows above its own shadow.</summary>
public sealed class AircraftOverAScreen : WidgetDemo
{
    private const int Count = 3;

    private readonly List<SceneObject> planes = [];

    public override int FramesToScreenshot => 30;

    protected override void Build()
    {
        Startup.Prepare();
        AddSun();
        // The camera finds its place on the screen by these names.
        Sprite screen = AddSprite(Root, "window", 0, 0, 1160, 640);
        Sprite container = AddSprite(screen, "white", 0, 0, 1100, 580);
        (screen.Owner.Name, container.Owner.Name, container.Color) = ("WorldMap", "Container", new(0.55f, 0.72f, 0.38f));
        new SceneObject("path_bg") { Layer = Layer }.SetParent(container.Owner, keepWorldTransform: false);

        Material paint = Paint("Lit", Color.White);
        paint.MainTexture = Game.Content.Load<Texture>("WorldTerrain/palette");
        for (int i = 0; i < Count; i++)
        {
            planes.Add(new SceneObject("plane"));
            SceneObject model = Show("model", Game.Content.Load<Mesh>("WorldTerrain/objects/bomber")!, default, paint).Owner;
            // Seen from above, with its nose to the screen's top.
            (model.Parent, model.LocalEuler, model.LocalScale) = (planes[i], new(-70, 0, 0), Vector3.One * 0.09f);
        }
    }

    protected override void OnUpdate()
    {
        for (int i = 0; i < Count; i++)
        {
            float angle = Clock.Seconds * 0.5f + i * MathF.Tau / Count;
            PlaneCamera.Instance.SetPos(planes[i], new Vector2(0.5f + 0.3f * MathF.Cos(angle), 0.5f + 0.3f * MathF.Sin(angle)));
            planes[i].LocalEuler = new(0, 0, angle * Maths.RadiansToDegrees);
        }
    }
}
