namespace Gallery;

/// <summary>
/// A small scene that shows one rendering feature: OnCreate builds it, OnUpdate may move it. Every class that derives from this
/// is in the gallery, under its class name.
/// </summary>
public abstract class Demo : Component
{
    /// <summary>Frames that pass before its screenshot is taken.</summary>
    public virtual int FramesToScreenshot => 10;

    /// <summary>The sun's rotation in Euler degrees.</summary>
    internal static Vector3 SunRotation => new(48, -38, 0);

    /// <summary>A camera that looks at a point from a distance, from a little above.</summary>
    protected static Camera LookAt(Vector3 point, float distance, float turn = 0, float down = 30)
    {
        var eye = new SceneObject("camera") { Rotation = Quaternion.FromEuler(new(down, turn, 0)) };
        eye.Position = point - eye.Forward * distance;
        Camera camera = eye.Add<Camera>();
        camera.IsMain = true;
        camera.FieldOfView = 35;
        camera.Background = new(0.66f, 0.78f, 0.89f);
        return camera;
    }

    protected static void AddSun(float intensity = 0.75f)
    {
        RenderSettings.AmbientLight = new(0.42f, 0.46f, 0.56f);
        Sun sun = new SceneObject("sun") { Rotation = Quaternion.FromEuler(SunRotation) }.Add<Sun>();
        sun.Color = new(1, 0.94f, 0.82f);
        sun.Intensity = intensity;
    }

    protected static MeshRenderer Show(string name, Mesh mesh, Vector3 position, Material material, int layer = 0)
    {
        MeshRenderer renderer = new SceneObject(name) { Position = position, Layer = layer }.Add<MeshRenderer>();
        renderer.Mesh = mesh;
        renderer.SharedMaterial = material;
        return renderer;
    }

    protected static Material Paint(string shader, Color color) => new(Shader.Find(shader)!) { Color = color };
}
