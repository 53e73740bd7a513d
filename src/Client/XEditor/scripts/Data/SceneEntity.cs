/*
 * Brings copies of a scene's models under the owner and puts its lighting, fog, light maps and
 * shadows into effect. Creation brings the models, enabling saves the global render settings and
 * then overwrites them, and the start runs a routine that sets up the shadow map after the frame
 * ends. Disabling writes the saved values back, so saving has to come before applying. Destruction
 * removes the shadow map's object.
 */
using Qorlith;

/// <summary>
/// The look of a level or of the home city: lighting, fog, models, post-processing and shadows. It applies while the component is
/// enabled; afterwards the previous settings are restored.
/// </summary>
public class SceneEntity : Component
{
    private const float ShadowFogDistance = 150;

    private static readonly PostEffectTypeParam[] PostEffectParams =
    [
        new() { Bloom_Threshold = 0.7f, Bloom_Intensity = 0.2f, Color_Brightness = 1, Color_Contrast = 1.1f, Color_Saturate = 0.5f },
        new() { Bloom_Threshold = 0.7f, Bloom_Intensity = 0.2f, Color_Brightness = 1.1f, Color_Contrast = 1.05f, Color_Saturate = 0.5f },
    ];

    /// <summary>The scene's large model, and others that come with it.</summary>
    public SceneObject? combinePrefab;

    /// <summary>
    /// Each is brought under the owner by its name; null entries are passed over.
    /// </summary>
    public SceneObject?[] prefabs = [];
    public string AstarFile = "";

    public Color ambientLight = new(0.5f, 0.5f, 0.5f);
    public float ambientIntensity = 1;
    public bool enableFog;
    public Color fogColor = new(0.5f, 0.5f, 0.5f);
    public FogMode fogMode = FogMode.Linear;
    public float fogDesity = 0.01f;
    public float fogStart = 20;
    public float fogEnd = 40;
    public AmbientMode ambientMode;
    public Material? skybox;
    public float minCameraX, maxCameraX, minCameraZ, maxCameraZ, minCameraY, maxCameraY;
    public int lightmapMode;
    public Texture[] lightmapFar = [];
    public Texture[] lightmapNear = [];
    public SceneObject[] MaskObjs = [];
    public bool ActiveBeautifyEffect;

    public bool EnableShadow = true;
    public bool SupportYIgnore = true;
    public Vector3 LightDir = new(50, -30, 0);
    public float ShadowStrength = 0.0218f;

    /// <summary>
    /// Stays null until a copy of combinePrefab has been brought.
    /// </summary>
    protected SceneObject? combinedModel;

    /// <summary>
    /// Results of Bring in the order of prefabs, with null where it brought nothing.
    /// </summary>
    private SceneObject?[] models = [];
    private Surroundings before = Surroundings.Current;
    private int pLightmapMode;
    private QorProjShadowMap? mProjShadow;
    private QorPostEffect? mPostEffect;

    public QorProjShadowMap? ProjShadow => mProjShadow;
    public QorPostEffect? PostEffect => mPostEffect;

    /// <summary>Brings the models that aren't there yet; safe to call again.</summary>
    public void LoadPrefabs()
    {
        // Bring returns null when the name is already taken, and that null must not replace a
        // model brought earlier.
        if (Bring(combinePrefab) is { } model)
            combinedModel = model;
        models = Array.ConvertAll(prefabs, Bring);
    }

    /// <summary>One of the scene's models, by name or path.</summary>
    public SceneObject? FindChild(string name)
    {
        // The large model is searched first, so its part wins over one of the same name in the
        // other models.
        if (combinedModel != null && combinedModel.FindChild(name) is { } found)
            return found;
        foreach (SceneObject? model in models)
        {
            if (model != null && model.FindChild(name) is { } part)
                return part;
        }
        return null;
    }

    /// <summary>Saves the engine's render settings and applies the scene's.</summary>
    public void ResetRenderSettings()
    {
        // Has to come before SetRenderSetting, which overwrites these values. Calling this again
        // while the scene's settings are applied would save those as the previous ones.
        before = Surroundings.Current;
        SetRenderSetting();
        // The light map mode is not part of Surroundings, so it is saved separately, again before
        // it is overwritten.
        pLightmapMode = RenderSettings.LightMapMode;
        RenderSettings.LightMapMode = lightmapMode;
        OnEnableLightmap();
    }

    /// <summary>
    /// Applies the look without saving what was there before; ResetRenderSettings does the saving.
    /// </summary>
    public void SetRenderSetting()
    {
        new Surroundings(
            ambientLight, ambientIntensity, enableFog, fogColor, fogMode, fogDesity, fogStart, fogEnd, ambientMode, skybox).Apply();
        // A camera under the owner takes precedence over the main one.
        Camera? camera = Owner.GetInChildren<Camera>() ?? Camera.Main;
        // Looked up before the camera check, so PostEffect is set even when there is no camera.
        mPostEffect = Owner.GetInChildren<QorPostEffect>();
        if (camera == null)
            return;
        if (mPostEffect == null)
            mPostEffect = AddPostEffect(camera);
        else
            camera.Background = fogColor;
    }

    public void OnEnableLightmap()
    {
        // Far and near maps are paired by index, and the far ones set the count: with three far
        // and two near, the third pair has a null near map.
        if (lightmapFar.Length > 0)
            RenderSettings.LightMaps = [.. lightmapFar.Select((far, i) => new LightMap(far, lightmapNear.ElementAtOrDefault(i)))];
    }

    public void OnDisableLightmap()
    {
        // Empties the list only if this scene has far maps of its own, so a scene without them
        // leaves the list alone.
        if (lightmapFar.Length > 0)
            RenderSettings.LightMaps = [];
    }

    /// <param name="apply_constructs">Buildings throw shadows too, in the best quality.</param>
    public IEnumerator<Wait?> InitShadow(bool apply_constructs)
    {
        // The rest runs only after the current frame has ended, so ProjShadow is still null right
        // after the routine starts.
        yield return Wait.EndOfFrame;
        mProjShadow = null;
        if (!EnableShadow)
            yield break;
        // Decides the layers below: at quality level 2 with apply_constructs, units and constructs
        // throw shadows; at level 1, or without apply_constructs, only units do.
        bool isBest = GameSetting.instance.option.mQualityLevel == 2;
        var settings = new QorProjShadowMap.ProjCfg
        {
            LightDir = LightDir,
            ShadowStrength = ShadowStrength,
            SupportYIgnore = SupportYIgnore,
            ShadowLayer = apply_constructs && isBest ? Layers.Mask("units", "constructs") : Layers.Mask("units"),
            GroundLayer = ~Layers.Mask("ground"),
        };
        var sceneObject = new SceneObject("ShadowMap") { Parent = Owner, Position = default };
        mProjShadow = sceneObject.Add<QorProjShadowMap>();
        // On failure the new object is destroyed and the field cleared, so ProjShadow is null
        // unless Initialize succeeded.
        if (mProjShadow.Initialize(settings, Color.White, ShadowFogDistance, false))
            yield break;
        mProjShadow = null;
        sceneObject.Destroy();
    }

    protected override void OnCreate() => LoadPrefabs();

    protected override void OnEnabled() => ResetRenderSettings();

    protected override void OnStart() => StartRoutine(InitShadow(true));

    /// <summary>
    /// Relies on ResetRenderSettings having filled before and pLightmapMode.
    /// </summary>
    protected override void OnDisabled()
    {
        before.Apply();
        OnDisableLightmap();
        RenderSettings.LightMapMode = pLightmapMode;
    }

    protected override void OnDestroyed()
    {
        // The component sits on an object of its own, created in InitShadow, and that whole object
        // goes.
        if (mProjShadow != null)
            mProjShadow.Owner.Destroy();
        mProjShadow = null;
    }

    private static QorPostEffect AddPostEffect(Camera camera)
    {
        QorPostEffect effect = camera.Add<QorPostEffect>();
        // The second look: brightness 1.1, contrast 1.05, saturation 0.5.
        PostEffectTypeParam look = PostEffectParams[1];
        effect.Bloom_Threshold = look.Bloom_Threshold;
        effect.Bloom_Intensity = look.Bloom_Intensity;
        effect.Color_Brightness = look.Color_Brightness;
        effect.Color_Contrast = look.Color_Contrast;
        effect.Color_Saturate = look.Color_Saturate;
        effect.Blur_DownSample = 2;
        return effect;
    }

    /// <summary>A copy of a model, unless something in the scene bears its name already.</summary>
    private SceneObject? Bring(SceneObject? template)
    {
        // Checks the owner's direct children and then the scene. Of two templates with one name
        // only the first is brought, because its copy already bears the name when the second is
        // checked.
        if (template == null || Owner.Children.Any(child => child.Name == template.Name) || SceneObject.Find(template.Name) is not null)
            return null;
        SceneObject model = template.Instantiate(Owner);
        // The name check above recognises the copy by this name on a later call.
        model.Name = template.Name;
        model.Active = true;
        model.LocalPosition = default;
        return model;
    }
}
