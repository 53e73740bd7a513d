namespace Gallery.Demos;

/// <summary>The home city without its screen.</summary>
public class City : Demo
{
    protected override void OnCreate()
    {
        Startup.BeginScreens(TextManager.DefaultLanguage);
        SceneObject city = Game.Content.Load<SceneObject>("maincity/city")!.Instantiate();
        // Its script would move the view.
        city.GetInChildren<LuaBehaviour>()!.Enabled = false;
        city.FindChild("camera")!.Position = Eye;
    }

    protected virtual Vector3 Eye => new(0, 50, -52);
}
