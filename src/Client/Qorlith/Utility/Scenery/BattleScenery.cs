namespace Qorlith;

/// <summary>What views need to know of the scene that they stand in.</summary>
internal static class BattleScenery
{
    /// <summary>The player's choice, from 0 (low) to 2 (high).</summary>
    public static int Quality => GameSetting.instance.option.mQualityLevel;

    /// <summary>The host still refers to the city after that has been destroyed.</summary>
    private static SceneEntity? Entity =>
        SceneManager.instance.Entity != null ? SceneManager.instance.Entity :
        QorSLGPVPMgr.instance.Entity != null ? QorSLGPVPMgr.instance.Entity : null;

    private static QorProjShadowMap? Shadow => Entity?.ProjShadow is { IsDestroyed: false } shadow ? shadow : null;

    /// <summary>Whether objects that need this quality get a projected shadow here, instead of their painted one.</summary>
    public static bool CastsShadows(int minQuality) => Shadow is not null && Quality >= minQuality;

    /// <summary>Asks the shadow to cover a caster in this frame, if it is on the screen.</summary>
    public static void ReportCaster(Renderer? renderer, Vector3 position)
    {
        if (renderer != null && Shadow is { } shadow && IsOnScreen(renderer.WorldBounds))
            shadow.Adjust(position);
    }

    /// <summary>Only two opposite corners are looked at.</summary>
    public static bool IsOnScreen(BoundingBox bounds) =>
        Camera.Main is { } camera && (IsOnScreen(camera, bounds.Max) || IsOnScreen(camera, bounds.Min));

    private static bool IsOnScreen(Camera camera, Vector3 point)
    {
        Vector3 seen = camera.ToViewport(point);
        return camera.ViewportRect.Contains(new(seen.X, seen.Y));
    }
}
