/// <summary>Turns short names into assets.</summary>
public class ResourceLibrary
{
    private static ResourceLibrary? sInstance;

    public static ResourceLibrary instance => sInstance ??= new ResourceLibrary();

    public SceneObject? GetMainCityInstance(string mainCity) => null;

    public void Clear()
    {
    }
}
