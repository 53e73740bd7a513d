/*
 * Puts five houses in a circle and a sign with a name and a health bar above each. Every sign is a
 * panel in the world with the usual widgets on it, made tiny by its scale. OnCreate does all the
 * work and nothing follows the camera later.
 */
namespace Gallery.Demos;

/// <summary>World-space widgets: names and bars over buildings, facing the camera.</summary>
public sealed class LabelsInWorld : Demo
{
    protected override void OnCreate()
    {
        AddSun();
        Camera camera = LookAt(new(0, 0.4f, 0), 14, turn: 25, down: 38);
        Show("ground", Primitives.Plane(), default, Paint("Lit", new(0.45f, 0.56f, 0.33f))).Owner.LocalScale = new(20, 1, 20);
        (string Name, float Health)[] cities = [("[NAVY]Ann", 0.9f), ("小林の要塞", 0.65f), ("Северный форт", 0.3f), ("[ff9090]Rebels[-] 12", 1), (RightToLeft.Shape("دژ شمالی"), 0.5f)];
        for (int i = 0; i < cities.Length; i++)
        {
            // 72 degrees are a fifth of a circle, so the angle must change with the number of
            // cities.
            float angle = i * 72 * Maths.DegreesToRadians;
            var position = new Vector3(Maths.Sin(angle) * 3.4f, 0.5f, Maths.Cos(angle) * 3.4f);
            MeshRenderer house = Show("house", Primitives.Cube(), position, Paint("Lit", new(0.86f, 0.78f, 0.62f)));
            AddSign(house.Owner, camera, cities[i].Name, cities[i].Health);
        }
    }

    private static void AddSign(SceneObject house, Camera camera, string text, float health)
    {
        // The scale turns widget units into world units: the bar of 130 becomes 1.56 wide. The
        // sign isn't a child of the house and only takes its position once.
        var sign = new SceneObject("sign") { Position = house.Position + new Vector3(0, 1.3f, 0), LocalScale = new(0.012f, 0.012f, 0.012f) };
        // Having the camera's own direction, rather than looking at its position, keeps all signs
        // parallel to the picture.
        sign.Forward = camera.Owner.Forward;
        sign.Add<Panel>();
        Label label = WidgetDemo.AddLabel(sign, text, 0, 12, 28);
        (label.Effect, label.EffectSize, label.EffectColor) = (TextEffect.Outline, 2, new(0.1f, 0.1f, 0.1f, 0.9f));
        WidgetDemo.AddSprite(sign, "bar", 0, -16, 130, 18);
        Sprite bar = WidgetDemo.AddSprite(sign, "bar-fill", 0, -16, 124, 12, 1);
        // Health cuts off the right end of the filling: at 0.3, about 37 of its 124 units remain.
        bar.DrawRegion = new(0, 0, health, 1);
    }
}
