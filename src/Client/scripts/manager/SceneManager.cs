/// <summary>Runs the battle that is shown. There is none yet; it only knows the scene that the player looks at.</summary>
public class SceneManager
{
    private static SceneManager? mInstance;

    public static SceneManager instance => mInstance ??= new SceneManager();

    /// <summary>The look of the current scene: a level's, or the home city's.</summary>
    public SceneEntity? Entity { get; set; }
}
