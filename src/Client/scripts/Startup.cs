using Fixedpoint;

/// <summary>What comes before the first scene, in every program that runs the client: its own, tests, benchmarks, the gallery.</summary>
public static class Startup
{
    /// <summary>Names that scenes and templates use, each with its number.</summary>
    private static readonly string[] layers =
        ["Default", "UI", "ground", "units", "constructs", "masklayer", "PostMask", "UI Top", "Preview", "tracker"];

    /// <summary>Registers the game's specifics with engine and scripts; enough for showing templates.</summary>
    public static void Prepare()
    {
        for (int i = 0; i < layers.Length; i++)
            Layers.SetName(i, layers[i]);
        Layers.SetName(Qorlith.WorldData.OverlayLayer, "MapOverlay");
        ScriptState.AddNumber(static number => new fInt((long)Math.Round(number * fInt.SCALE), true), static number => (double)number);
    }

    /// <summary>
    /// Makes the client's screens with their scripts and texts, and no game behind them: any menu can be opened, without
    /// playing to it.
    /// </summary>
    /// <param name="language">A name of <see cref="TextManager.LANGUAGE"/>.</param>
    public static GUIMgr BeginScreens(string language)
    {
        Prepare();
        foreach (SceneObject sceneObject in Game.Content.Load<SceneObject>("scenes/main")!.Children.Where(static sceneObject => sceneObject.Get<Main>() is null))
            sceneObject.Instantiate().Name = sceneObject.Name;
        SceneObject services = new(Main.SceneName);
        GUIMgr screens = services.Add<GUIMgr>();
        services.Add<ScriptHost>().Begin();
        screens.InitMenuList();
        GameSetting.instance.option.mLanguage = language;
        TextManager.Instance.SetCurLanguage(Enum.Parse<TextManager.LANGUAGE>(language));
        TextManager.Instance.ReloadLanguage();
        return screens;
    }

    /// <summary>Starts the client in a game that has just begun.</summary>
    public static void Begin()
    {
        Prepare();
        // Before any script can run, which may be one of a server's.
        PrivateNetwork.Guard(BuildSettings.NamedServers);
        // There is nothing to see yet for which a frame should wait. The client's root then sets the game's own rate.
        Game.FrameRate = 1000;
        Game.Scenes.Load(FirstScene.SceneName);
    }
}
