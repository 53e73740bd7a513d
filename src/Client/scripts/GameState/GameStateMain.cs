/// <summary>The player is at home: in the city, with its screen on top.</summary>
public class GameStateMain : GameState
{
    private const string Menu = "MainCityUI";

    private static GameStateMain? instance;

    private SceneObject? mainCityObject;

    protected GameStateMain()
    {
    }

    public static GameStateMain Instance => instance ??= new GameStateMain();

    public override void OnEnter(string _param, Action? done)
    {
        bool isOpen = (GUIMgr.Instance.FindMenu(Menu) ?? GUIMgr.Instance.CreateMenu(Menu, false)) is not null;
        if (!isOpen && AssetBundleManager.Instance is not { ischecking: true })
            DamageNotice.Show($"The screen {Menu} can't be read.");
        done?.Invoke();
    }

    public override void OnUpdate()
    {
    }

    public override void OnLeave()
    {
        if (mainCityObject == null)
            return;
        mainCityObject.GetInChildren<LuaBehaviour>(includeInactive: true)?.CallFunc("Close");
        // It gives light and fog back now: at the frame's end it would take them from the next city.
        mainCityObject.Active = false;
        mainCityObject.Destroy();
    }

    public override void OnFixedUpdate()
    {
    }

    /// <summary>The city's own script says which one, once it has what it needs.</summary>
    public void LoadMainCity(string mainCity)
    {
        mainCityObject = ResourceLibrary.instance.GetMainCityInstance(mainCity);
        if (mainCityObject == null)
            DamageNotice.Show($"The city \"{mainCity}\" can't be read.");
    }

    public void ClearMainCity() => mainCityObject = null;

    /// <summary>A city has been destroyed; the next one may exist already.</summary>
    internal void Forget(SceneObject city)
    {
        if (ReferenceEquals(mainCityObject, city))
            ClearMainCity();
    }

    /// <summary>The versions of program, content and build, as players read them to the support.</summary>
    public string GetVersion()
    {
        string? content = GameSetting.instance.option.mResVersion;
        return $"App  v{GameVersion.EXE}.{(string.IsNullOrEmpty(content) ? GameVersion.RES : content)}  build{GameVersion.BUILD}";
    }
}
