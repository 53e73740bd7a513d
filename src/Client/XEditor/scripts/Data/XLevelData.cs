/*
 * Holds a level's elements, paths, fog and ambient light, and answers lookups by id through an
 * inner XLevelDataXML. Init runs once: it hands the arrays to that lookup, saves the scene's
 * current surroundings and then applies the level's own. Disabling puts back the saved fog and
 * ambient light. Both sets of values, and whether Init has run, can be written to XML and read
 * back.
 */
using System.Xml.Linq;
using Orvane.Level;

/// <summary>
/// A level as a component of a template: its elements and paths, lighting and fog. The scene's own lighting and fog are restored
/// when it is disabled.
/// </summary>
public class XLevelData : Component
{
    /// <summary>The template that is the level's scenery.</summary>
    public string levelSceneName = "";

    public XElementData[] elementsData = [];
    public XPathPointData[] pathesData = [];
    public bool enableFog;
    public Color fogColor = new(0.5f, 0.5f, 0.5f);
    public FogMode fogMode = FogMode.Linear;
    public float fogDesity = 0.01f;
    public float fogStart = 20;
    public float fogEnd = 40;
    public Color ambientLight = new(0.5f, 0.5f, 0.5f);

    /// <summary>
    /// Serves only the lookups by id; FillMaps supplies its arrays.
    /// </summary>
    private readonly XLevelDataXML found = new();
    /// <summary>
    /// Set from the start, so OnDisabled has values to apply even if Init has not run.
    /// </summary>
    private Surroundings before = Surroundings.Current;
    private bool mInited;

    /// <summary>
    /// The level's seven fog and ambient light values as Surroundings. Reading takes ambient
    /// intensity, ambient mode and skybox from the current settings, so applying the result leaves
    /// those three unchanged; assigning drops them.
    /// </summary>
    private Surroundings Own
    {
        get => Surroundings.Current with
        {
            Fog = enableFog,
            FogColor = fogColor,
            FogMode = fogMode,
            FogDensity = fogDesity,
            FogStart = fogStart,
            FogEnd = fogEnd,
            AmbientLight = ambientLight,
        };
        set
        {
            (enableFog, fogColor, fogMode, fogDesity) = (value.Fog, value.FogColor, value.FogMode, value.FogDensity);
            (fogStart, fogEnd, ambientLight) = (value.FogStart, value.FogEnd, value.AmbientLight);
        }
    }

    /// <summary>Lets elements and path points be found, and changes the scene's light and air. Safe to call again.</summary>
    public void Init()
    {
        // OnCreate and XLevelManager both call this. A second pass would save the level's own fog
        // and light as the scene's, and disabling would then restore the wrong ones.
        if (mInited)
            return;
        mInited = true;
        FillMaps();
        // Has to precede ResetRender, which overwrites these settings.
        before = Surroundings.Current;
        ResetRender();
    }

    /// <summary>
    /// Without fog support the fog is switched off, but the level's ambient light still applies and
    /// the other fog values stay as they are.
    /// </summary>
    public void ResetRender() =>
        (XLevelDefine.SUPPORT_FOG ? Own : Surroundings.Current with { Fog = false, AmbientLight = ambientLight }).Apply();

    public XElementData? GetElementDataById(int uniqueId) => found.GetElementDataById(uniqueId);

    public XPathPointData? GetPathDataById(int uniqueId) => found.GetPathDataById(uniqueId);

    /// <summary>Reads what <see cref="WriteToXml"/> wrote, and the elements if they are listed.</summary>
    public void ReadFromXml(XElement element)
    {
        // The present elements go in first because the array is copied back afterwards.
        var content = new XLevelDataXML { elementsData = elementsData };
        content.ReadFromXml(element);
        (levelSceneName, elementsData) = (content.levelSceneName, content.elementsData);
        (Own, before) = (ReadAir(element, ""), ReadAir(element, "p"));
        // With a true flag, Init returns at once, so the lookup has to be filled here.
        mInited = element.Flag("mInited");
        if (mInited)
            FillMaps();
    }

    /// <summary>
    /// Writes two sets under the same names, the saved one with the prefix "p": enableFog is the
    /// level's, penableFog the scene's from before.
    /// </summary>
    public void WriteToXml(XElement element)
    {
        element.SetAttributeValue("sceneName", levelSceneName);
        WriteAir(element, "", Own);
        element.SetAttributeValue("mInited", $"{mInited}");
        WriteAir(element, "p", before);
    }

    protected override void OnCreate() => Init();

    /// <summary>
    /// Starts from the current settings and replaces only fog and ambient light, so changes made
    /// meanwhile to intensity, ambient mode or skybox survive.
    /// </summary>
    protected override void OnDisabled() => (Surroundings.Current with
    {
        Fog = before.Fog,
        FogColor = before.FogColor,
        FogMode = before.FogMode,
        FogDensity = before.FogDensity,
        FogStart = before.FogStart,
        FogEnd = before.FogEnd,
        AmbientLight = before.AmbientLight,
    }).Apply();

    /// <summary>
    /// Needed again whenever either array is replaced, as the lookup doesn't see the new one by
    /// itself.
    /// </summary>
    private void FillMaps()
    {
        (found.elementsData, found.pathesData) = (elementsData, pathesData);
        found.Init();
    }

    private static void WriteAir(XElement element, string prefix, Surroundings air)
    {
        element.SetAttributeValue(prefix + "enableFog", $"{air.Fog}");
        element.SetAttributeValue(prefix + "fogColor", Text(air.FogColor));
        element.SetAttributeValue(prefix + "fogMode", (int)air.FogMode);
        element.SetAttributeValue(prefix + "fogDesity", air.FogDensity);
        element.SetAttributeValue(prefix + "fogStart", air.FogStart);
        element.SetAttributeValue(prefix + "fogEnd", air.FogEnd);
        element.SetAttributeValue(prefix + "ambientLight", Text(air.AmbientLight));
    }

    /// <summary>
    /// The names must match those in WriteAir. The three values that aren't stored come from the
    /// current settings.
    /// </summary>
    private static Surroundings ReadAir(XElement element, string prefix) => Surroundings.Current with
    {
        Fog = element.Flag(prefix + "enableFog"),
        FogColor = element.Color(prefix + "fogColor"),
        FogMode = (FogMode)element.Whole(prefix + "fogMode"),
        FogDensity = element.Real(prefix + "fogDesity"),
        FogStart = element.Real(prefix + "fogStart"),
        FogEnd = element.Real(prefix + "fogEnd"),
        AmbientLight = element.Color(prefix + "ambientLight"),
    };

    /// <summary>
    /// The invariant culture keeps the decimal point, so the commas only separate components: 0.5,
    /// 0.25, 0 and 1 give "0.5,0.25,0,1".
    /// </summary>
    private static string Text(Color color) => FormattableString.Invariant($"{color.R},{color.G},{color.B},{color.A}");
}
