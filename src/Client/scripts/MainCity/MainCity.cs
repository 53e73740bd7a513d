/// <summary>The home city: brings its model and, with it, the script that runs it.</summary>
public class MainCity : SceneEntity
{
    private const string Module = "maincity";

    public SceneObject? mainCityPrefab;

    protected override void OnCreate()
    {
        base.OnCreate();
        StartRoutine(TellOfFirstSight());
        // Without a template no model or script is added, but the routine above has already been
        // started.
        if (mainCityPrefab == null)
            return;
        SceneObject city = mainCityPrefab.Instantiate(Owner);
        city.Name = Module;
        city.Add<LuaBehaviour>();
    }

    protected override void OnStart()
    {
        // Makes this entity the scene manager's current one at the start, after OnCreate has built
        // the city.
        SceneManager.instance.Entity = this;
        StartRoutine(InitShadow(false));
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // Only the reference is dropped here; the template itself isn't destroyed.
        mainCityPrefab = null;
        GameStateMain.Instance.Forget(Owner);
    }

    private static IEnumerator<Wait?> TellOfFirstSight()
    {
        // Puts the log line at the end of the frame instead of in the middle of OnCreate.
        yield return Wait.EndOfFrame;
        Log.Info("The city is seen.");
    }
}
