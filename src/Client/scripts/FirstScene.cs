/// <summary>Lives in the first scene, which loads at once, and loads the real one.</summary>
public class FirstScene : Component
{
    public const string SceneName = "first";

    protected override void OnStart() => StartRoutine(BringMain());

    private static IEnumerator<Wait?> BringMain()
    {
        yield return Game.Scenes.LoadAsync(Main.SceneName);
        // This scene is still there, so the other hasn't come.
        DamageNotice.Show($"The scene {Main.SceneName} can't be read.");
    }
}
