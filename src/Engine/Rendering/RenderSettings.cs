namespace Engine;

/// <summary>Lighting and fog of the loaded scene. Scenes set them on load and restore the old ones on unload.</summary>
public static class RenderSettings
{
    public static bool Fog { get; set; }
    public static Color FogColor { get; set; }
    public static FogMode FogMode { get; set; }

    /// <summary>For the two exponential modes.</summary>
    public static float FogDensity { get; set; }

    /// <summary>Where linear fog begins and where it hides everything.</summary>
    public static float FogStart { get; set; }

    public static float FogEnd { get; set; }

    public static Color AmbientLight { get; set; }
    public static float AmbientIntensity { get; set; }
    public static AmbientMode AmbientMode { get; set; }

    /// <summary>Stored for scenes, but not rendered: cameras show their background colour.</summary>
    public static Material? SkyBox { get; set; }

    /// <summary>0 without, 1 with direction maps.</summary>
    public static int LightMapMode { get; set; }

    public static IReadOnlyList<LightMap> LightMaps { get; set; } = [];

    internal static void Reset()
    {
        (Fog, FogColor, FogMode) = (false, new(0.5f, 0.5f, 0.5f), FogMode.Linear);
        (FogDensity, FogStart, FogEnd) = (0.01f, 20, 40);
        (AmbientLight, AmbientIntensity, AmbientMode) = (new(0.5f, 0.5f, 0.5f), 1, AmbientMode.Sky);
        (SkyBox, LightMapMode, LightMaps) = (null, 0, []);
    }

    /// <summary>Writes the settings to shader uniforms.</summary>
    internal static void Publish(Uniforms uniforms)
    {
        uniforms.Set("_SkyLight", AmbientLight * AmbientIntensity);
        uniforms.Set("_SceneFogColor", FogColor);
        uniforms.Set("_SceneFog", new Vector4(Fog ? (int)FogMode : 0, FogDensity, FogStart, FogEnd));
    }
}
