/*
 * Instantiates the city's template and moves its child "camera" to Eye, which a derived class can
 * override.
 */
namespace Gallery.Exhibits;

/// <summary>The home city without its script.</summary>
public class City : Exhibit
{
    protected override void OnCreate()
    {
        Startup.Prepare();
        SceneObject city = Game.Content.Load<SceneObject>("maincity/city")!.Instantiate();
        city.FindChild("camera")!.Position = Eye;
    }

    protected virtual Vector3 Eye => new(0, 50, -52);
}
