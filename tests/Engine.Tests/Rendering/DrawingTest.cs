/*
 * Gives drawing tests short ways to build a scene and turns the draw list of a frame into strings
 * they can compare. A test adds cameras and renderers first, then calls DrawnSteps or DrawnMeshes,
 * which run a frame and pass its commands through Describe. The strings are built from the names
 * of shaders, meshes and targets, so a test should give distinct names to whatever it has to tell
 * apart.
 */
namespace Engine.Tests;

/// <summary>Puts objects in front of a camera and reads the resulting draw list.</summary>
public abstract class DrawingTest : GameTest
{
    protected static Shader Solid { get; } = Shader("Solid", "queue: 2000");
    protected static Shader Glass { get; } = Shader("Glass", "tag: Transparent\nqueue: 3000");

    /// <summary>
    /// Engine.Shader is written out because plain Shader would mean this method here. Settings land
    /// in the header, one per line, so they apply to the single pass.
    /// </summary>
    protected static Shader Shader(string name, string settings = "") =>
        Engine.Shader.Read($"name: {name}\n{settings}\n[pass]\nvec4 fragment() {{ return vec4(1.0); }}");

    /// <summary>At the origin, looking forward.</summary>
    protected static Camera AddCamera(string name = "camera") => new SceneObject(name).Add<Camera>();

    protected static MeshRenderer Add(string name, Mesh mesh, Material material, Vector3 position, int layer = 0)
    {
        MeshRenderer renderer = new SceneObject(name) { Position = position, Layer = layer }.Add<MeshRenderer>();
        renderer.Mesh = mesh;
        renderer.SharedMaterial = material;
        return renderer;
    }

    protected static Mesh Cube(string name = "cube")
    {
        Mesh mesh = Primitives.Cube();
        mesh.Name = name;
        return mesh;
    }

    protected static Material Paint(string name, Shader? shader = null) => new(shader ?? Solid) { Name = name };

    /// <summary>Runs a frame and describes its commands: "camera", "red cube", "red cube x3", "copy".</summary>
    protected string[] DrawnSteps()
    {
        // The handler has to be in place before the frame runs. It replaces the one from an
        // earlier call, and the result is a copy, so later frames can't change an array already
        // returned.
        var steps = new List<string>();
        Device.OnDraw = frame =>
        {
            foreach (DrawCommand command in frame.Commands)
                steps.Add(Describe(frame, command));
        };
        Frames();
        return [.. steps];
    }

    /// <summary>The same, without cameras and copies.</summary>
    protected string[] DrawnMeshes() => [.. DrawnSteps().Where(static step => !step.StartsWith("camera") && !step.StartsWith("copy"))];

    /// <summary>
    /// A target of null is the window. Other kinds than camera and blit need a pass and a mesh;
    /// three instances give "Solid cube x3", a single one just "Solid cube". DrawnMeshes filters by
    /// the beginnings "camera" and "copy", so a shader whose name starts that way would vanish from
    /// its result.
    /// </summary>
    private static string Describe(DrawList frame, in DrawCommand command) => command.Kind switch
    {
        DrawCommandKind.Camera => $"camera into {frame.Views[command.View].Target?.Name ?? "window"}",
        DrawCommandKind.Blit => $"copy {command.Source!.Name} to {command.Target?.Name ?? "window"}",
        _ => $"{command.Pass!.Shader.Name} {command.Mesh!.Name}" + (command.InstanceCount > 1 ? $" x{command.InstanceCount}" : ""),
    };
}
