/// <summary>Changes scenes by way of an empty one, so that the old one's memory is free before the new one comes.</summary>
public static class ChangeSceneUtility
{
    private const string EmptyScene = "load_middle";

    public static IEnumerator<Wait?> ChangeNewScene(Action? done)
    {
        Game.Scenes.Unload(EmptyScene);
        yield return Game.Scenes.LoadAsync(EmptyScene);
        Log.Warning($"Scene changed in frame {Clock.FrameCount}.");
        RenderSettings.AmbientMode = AmbientMode.Flat;
        done?.Invoke();
    }
}
