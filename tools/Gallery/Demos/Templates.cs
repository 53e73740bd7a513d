namespace Gallery.Demos;

/// <summary>Shows one template of the content: a menu with its script and texts, a widget, or a world object.</summary>
public sealed class Templates : Demo
{
    /// <summary>Its id.</summary>
    public static string Id { get; set; } = "prefabs/menus/options";

    /// <summary>The language of its texts.</summary>
    public static string Language { get; set; } = TextManager.DefaultLanguage;

    /// <summary>What the scripts do afterwards, such as opening a further menu.</summary>
    public static string Script { get; set; } = "";

    /// <summary>Menus open with an animation.</summary>
    public override int FramesToScreenshot => 60;

    protected override void OnCreate()
    {
        GUIMgr screens = Startup.BeginScreens(Language);
        string menuPath = Id.Replace(ResourceLibrary.ScreenFolder, "");
        if (screens.menuList.FirstOrDefault(menu => menu.Value.Equals(menuPath, StringComparison.OrdinalIgnoreCase)).Key is { } name)
            screens.CreateMenu(name, top: false);
        else if (Game.Content.Load<SceneObject>(Id) is not { } template)
            Log.Error($"There is no template \"{Id}\".");
        else if (template.GetInChildren<Widget>(includeInactive: true) is not null)
            ShowWidget(template, screens.UIRoot!);
        else
            ShowObject(template);
        ScriptHost.Scripts.Run(Script);
        if (Camera.Main is null)
            LookAt(default, 10).Background = new(0.45f, 0.58f, 0.42f);
    }

    private static void ShowWidget(SceneObject template, SceneObject root)
    {
        SceneObject widget = template.Instantiate(root);
        widget.SetLayerRecursively(root.Layer);
    }

    /// <summary>From far enough away that all of it is visible.</summary>
    private static void ShowObject(SceneObject template)
    {
        AddSun();
        BoundingBox? all = null;
        foreach (Renderer part in template.Instantiate().GetAll<Renderer>())
            all = all?.Union(part.WorldBounds) ?? part.WorldBounds;
        if (all is { } bounds)
            LookAt(bounds.Center, bounds.Size.Length * 1.7f, turn: -30);
    }
}
