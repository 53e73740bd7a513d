namespace Gallery;

/// <summary>
/// Shadows as the game has them: a camera at the light draws what casts them into a picture, and a projector throws that onto
/// the ground.
/// </summary>
internal static class Shadows
{
    private const int Size = 2048;

    /// <param name="casters">Their layer.</param>
    /// <param name="ground">The layer of what receives them.</param>
    /// <param name="reach">How far from the scene's middle they go.</param>
    public static void Add(int casters, int ground, float reach)
    {
        var light = new SceneObject("light") { Rotation = Quaternion.FromEuler(Exhibit.SunTurn) };
        light.Position = -light.Forward * 40;
        Camera camera = light.Add<Camera>();
        camera.Target = new Picture(Size, Size) { Name = "shadows" };
        (camera.Depth, camera.Layers, camera.Background) = (-2, 1 << casters, Color.Clear);
        (camera.Flat, camera.FlatSize) = (true, reach);
        camera.ReplaceShaders("ShadowReplace");

        Projector projector = light.Add<Projector>();
        (projector.Flat, projector.FlatSize, projector.IgnoreLayers) = (true, reach * 0.99f, ~(1 << ground));
        Material shadow = projector.Material = new Material(Shader.Find("ShadowMap")!);
        shadow.Values.Set("ShadowMatrix", camera.Projection * camera.WorldToCamera);
        shadow.Values.Set("_ShadowTex", camera.Target);
        shadow.Values.Set("_ShadowMapSize", (float)Size);
    }
}
