namespace Gallery;

/// <summary>
/// Shadows as the game has them: a camera at the light renders the casters into a render target, and a projector projects that
/// onto the ground.
/// </summary>
internal static class Shadows
{
    private const int Size = 2048;

    /// <param name="casters">Their layer.</param>
    /// <param name="ground">The layer of what receives them.</param>
    /// <param name="reach">How far from the scene's middle they go.</param>
    public static void Add(int casters, int ground, float reach)
    {
        var light = new SceneObject("light") { Rotation = Quaternion.FromEuler(Demo.SunRotation) };
        light.Position = -light.Forward * 40;
        Camera camera = light.Add<Camera>();
        camera.Target = new RenderTarget(Size, Size) { Name = "shadows", HasHalfSize = true };
        (camera.Depth, camera.CullingMask, camera.Background) = (-2, 1 << casters, Color.Clear);
        (camera.Orthographic, camera.OrthographicSize) = (true, reach);
        camera.ReplaceShaders("ShadowReplace");

        Projector projector = light.Add<Projector>();
        (projector.Orthographic, projector.OrthographicSize, projector.IgnoreLayers) = (true, reach * 0.99f, ~(1 << ground));
        Material shadow = projector.Material = new Material(Shader.Find("ShadowMap")!);
        shadow.Uniforms.Set("ShadowMatrix", camera.Projection * camera.WorldToCamera);
        shadow.Uniforms.Set("_ShadowTex", camera.Target);
    }
}
