/*
 * Scatters up to 500 trees and rocks over hilly land around a tower, all with one material and two
 * shared meshes, and hides the far ones in linear fog.
 */
namespace Gallery.Demos;

/// <summary>Many instances of a few models on hills, and fog that swallows the distant ones.</summary>
public sealed class FoggyLand : Demo
{
    protected override void OnCreate()
    {
        AddSun();
        (RenderSettings.Fog, RenderSettings.FogMode, RenderSettings.FogColor) = (true, FogMode.Linear, new(0.76f, 0.83f, 0.88f));
        (RenderSettings.FogStart, RenderSettings.FogEnd) = (14, 46);
        Camera camera = LookAt(new(0, 1, 0), 14, turn: 20, down: 14);
        // The background has the colour of the fog, so that things fade into it without an
        // outline.
        camera.Background = RenderSettings.FogColor;

        Material paint = Paint("Lit", Color.White);
        Show("land", Props.Land(60, 80, 1.4f), default, paint);
        Mesh tree = Props.Tree(), rock = Props.Rock();
        // The fixed seed gives the same land on every run, as long as the order of the calls below
        // stays the same.
        var chance = new Random(3);
        for (int i = 0; i < 500; i++)
        {
            float x = chance.NextSingle() * 70 - 35, z = chance.NextSingle() * 70 - 35;
            // Keeps the middle free for the tower.
            if (new Vector2(x, z).Length < 3)
                continue;
            // The factor 1.4 must match the height given to Props.Land, or things would float or
            // sink. The small offset hides their feet on slopes.
            SceneObject sceneObject = Show("thing", i % 6 == 0 ? rock : tree, new(x, Props.HeightAt(x, z) * 1.4f - 0.05f, z), paint).Owner;
            sceneObject.Euler = new(0, chance.Next(360), 0);
            sceneObject.LocalScale = Vector3.One * (0.8f + chance.NextSingle() * 0.9f);
        }
        Show("tower", Props.Tower(), new(0, Props.HeightAt(0, 0) * 1.4f - 0.1f, 0), paint);
    }
}
