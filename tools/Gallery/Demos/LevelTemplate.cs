namespace Gallery.Demos;

/// <summary>A level that is a template, loaded a step a frame; Space loads it again, whole. Its elements get their buildings' models.</summary>
public sealed class LevelTemplate : Demo
{
    private static XLevelManager Levels => XLevelManager.instance;

    protected override void OnCreate()
    {
        Startup.Prepare();
        StartRoutine(LoadInSteps());
    }

    protected override void OnUpdate()
    {
        if (!Game.Input.Pressed.Contains(Key.Space))
            return;
        Levels.LoadLevel("ch01", "sample", storyMode: false, seperateLoad: false);
        ShowElements();
    }

    private static IEnumerator<Wait?> LoadInSteps()
    {
        Levels.LoadLevel("ch01", "sample", storyMode: false, seperateLoad: true);
        for (int step = 1; step <= 5; step++)
        {
            yield return null;
            Levels.LoadLevelInStep(step);
        }
        ShowElements();
    }

    private static void ShowElements()
    {
        foreach (XLevelElement element in Levels.GetElementRoot()!.GetAll<XLevelElement>())
            Game.Content.Load<SceneObject>("obj/models/" + element.data.name)!.Instantiate(element.Owner);
    }
}
