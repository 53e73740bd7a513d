/// <summary>Lighting and fog as one value, to be applied and restored.</summary>
internal sealed record Surroundings(
    Color AmbientLight, float AmbientIntensity, bool Fog, Color FogColor, FogMode FogMode, float FogDensity, float FogStart, float FogEnd,
    AmbientMode AmbientMode, Material? SkyBox)
{
    /// <summary>
    /// Reads the engine's settings anew at each access, so a value kept from it is a snapshot that
    /// later changes don't touch.
    /// </summary>
    public static Surroundings Current => new(
        RenderSettings.AmbientLight, RenderSettings.AmbientIntensity, RenderSettings.Fog, RenderSettings.FogColor, RenderSettings.FogMode,
        RenderSettings.FogDensity, RenderSettings.FogStart, RenderSettings.FogEnd, RenderSettings.AmbientMode, RenderSettings.SkyBox);

    /// <summary>
    /// Writes all ten values. To change only some, start from Current and replace those with a with
    /// expression, as XLevelData does.
    /// </summary>
    public void Apply()
    {
        (RenderSettings.AmbientLight, RenderSettings.AmbientIntensity) = (AmbientLight, AmbientIntensity);
        (RenderSettings.Fog, RenderSettings.FogColor, RenderSettings.FogMode) = (Fog, FogColor, FogMode);
        (RenderSettings.FogDensity, RenderSettings.FogStart, RenderSettings.FogEnd) = (FogDensity, FogStart, FogEnd);
        (RenderSettings.AmbientMode, RenderSettings.SkyBox) = (AmbientMode, SkyBox);
    }
}
