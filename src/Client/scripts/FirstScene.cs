/// <summary>Stands in the first scene, which is up at once, and brings the real one.</summary>
public class FirstScene : Component
{
    protected override void OnStart() => Game.Scenes.LoadLater(Main.SceneName);
}
