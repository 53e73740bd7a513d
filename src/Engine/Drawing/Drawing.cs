using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Puts together what the device draws in a frame: the cameras by depth, what each of them sees, and the image passes of
/// the components beside them.
/// </summary>
public sealed class Drawing
{
    private readonly DrawList frame = new();
    private readonly PicturePool pictures = new();
    private readonly List<Component> imagePasses = [];
    private readonly CameraSight sight;
    private Camera? current;
    private Picture? screen;

    internal Drawing(string shaderFolder)
    {
        sight = new(this, frame);
        Shaders = new(shaderFolder);
    }

    internal List<Camera> Cameras { get; } = [];
    internal List<Renderer> Renderers { get; } = [];
    internal List<LooseMesh> LooseMeshes { get; } = [];
    internal List<Projector> Projectors { get; } = [];
    internal List<Sun> Suns { get; } = [];
    internal WorldBend? Bend { get; set; }
    internal ShaderValues GlobalValues { get; } = new();
    internal ShaderLibrary Shaders { get; }

    /// <summary>What particles without a mesh of their own are.</summary>
    internal Mesh ParticleSquare { get; } = Shapes.Wall();

    internal Camera? MainCamera
    {
        get
        {
            foreach (Camera camera in Cameras)
            {
                if (camera.IsMain && !camera.IsGone)
                    return camera;
            }
            return null;
        }
    }

    /// <summary>Draws a mesh in this frame only, for every camera that shows the layer. It needs no object.</summary>
    public static void DrawThisFrame(Mesh mesh, in Matrix place, Material material, int layer) =>
        Game.Drawing.LooseMeshes.Add(new(mesh, place, material, layer));

    /// <summary>
    /// Draws a mesh after all that the current camera sees, with one pass of a material: only within
    /// <see cref="Component.OnDrawn"/>.
    /// </summary>
    public static void DrawNow(Mesh mesh, in Matrix place, Material material, int pass = 0)
    {
        if (Game.Drawing.current is null)
        {
            Log.Error($"{mesh.Name} can be drawn at once only while a camera's OnDrawn runs.");
            return;
        }
        DrawList frame = Game.Drawing.frame;
        int instance = frame.AddInstance(frame.AddMatrix(place));
        frame.Draw(mesh, material.Shader.Passes[pass], material.Values, instance, 1, material.Shader.Bends);
    }

    /// <summary>Fills a picture from another, as it is or through one pass of a material, which reads it as "_MainTex".</summary>
    public static void Copy(Texture source, Picture target, Material? material = null, int pass = 0) =>
        Game.Drawing.frame.Copy(source, target, material?.Shader.Passes[pass], material?.Values);

    /// <summary>A picture for a step in between. Give it back as soon as nothing more shall read it.</summary>
    public static Picture Borrow(int width, int height, int depthBits = 0) =>
        Game.Drawing.pictures.Borrow(width, height, depthBits, softEdges: false);

    public static void GiveBack(Picture picture) => Game.Drawing.pictures.GiveBack(picture);

    internal void Add(Renderer renderer)
    {
        if (!renderer.IsListed)
            Renderers.Add(renderer);
        renderer.IsListed = true;
    }

    /// <summary>Draws everything that stands now.</summary>
    internal void DrawFrame()
    {
        ForgetRenderersThatAreOff();
        PublishValues();
        SortCameras();
        // Callbacks may switch cameras on or off: the list is walked by index.
        for (int i = 0; i < Cameras.Count; i++)
            Draw(Cameras[i]);
        ShowScreen();
        TellWhoIsSeen();
        LooseMeshes.Clear();
        Game.Device.Draw(frame);
        frame.Clear();
        pictures.Tidy();
    }

    private void ForgetRenderersThatAreOff()
    {
        int kept = 0;
        for (int i = 0; i < Renderers.Count; i++)
        {
            Renderer renderer = Renderers[i];
            renderer.IsListed = renderer.IsOn;
            if (renderer.IsOn)
                Renderers[kept++] = renderer;
            else
                Tell(renderer, isSeen: false);
        }
        Renderers.RemoveRange(kept, Renderers.Count - kept);
    }

    /// <summary>What shaders see of the scene, where their material has no value of the same name.</summary>
    private void PublishValues()
    {
        Sun? sun = Suns.Count > 0 ? Suns[0] : null;
        Vector3 direction = sun?.Owner.Forward ?? default;
        GlobalValues.Set("_SunDirection", new Vector4(direction.X, direction.Y, direction.Z, 0));
        GlobalValues.Set("_SunColor", sun is null ? Color.Clear : sun.Color * sun.Intensity);
        GlobalValues.Set("_Time", Clock.Seconds);
        RenderSettings.Publish(GlobalValues);
        WorldBend.Publish(Bend, GlobalValues);
    }

    /// <summary>By depth; equal ones in the order in which they were switched on. They are few and mostly in order.</summary>
    private void SortCameras()
    {
        for (int i = 1; i < Cameras.Count; i++)
        {
            Camera camera = Cameras[i];
            int at = i;
            for (; at > 0 && Cameras[at - 1].Depth > camera.Depth; at--)
                Cameras[at] = Cameras[at - 1];
            Cameras[at] = camera;
        }
    }

    private void Draw(Camera camera)
    {
        bool isFirst = screen is null;
        Picture target = camera.Target is { IsGone: false } own ? own : ScreenFor(camera);
        var view = new CameraView
        {
            Target = target,
            Area = camera.Part((target.Width, target.Height)),
            Clear = camera.Clear,
            Background = camera.Background,
            Position = camera.Owner.Position,
            WorldToCamera = camera.WorldToCamera,
            Projection = camera.Projection,
        };
        // A borrowed picture still holds something of an older frame.
        if (isFirst && ReferenceEquals(target, screen) && view.Clear != ClearMode.Color)
            (view.Clear, view.Background) = (ClearMode.Color, Color.Black);
        frame.Begin(view);
        sight.Append(camera, view);
        current = camera;
        IReadOnlyList<Component> beside = camera.Owner.Components;
        for (int i = 0; i < beside.Count; i++)
        {
            if (Wants(beside[i], Callbacks.OnDrawn))
                Guard.Call(beside[i], static component => component.OnDrawn());
        }
        current = null;
        PassImage(beside, target);
    }

    /// <summary>
    /// What the window will show. It begins at the world's size; the first camera that draws at the window's own pixels has it
    /// brought to that size, for itself and all that come later.
    /// </summary>
    private Picture ScreenFor(Camera camera)
    {
        int height = Math.Max(1, camera.AtWindowSize ? Screen.Height : screen?.Height ?? Screen.WorldHeight);
        if (screen?.Height == height)
            return screen;
        int width = Math.Max(1, Maths.Round((float)Screen.Width * height / Math.Max(1, Screen.Height)));
        Picture larger = pictures.Borrow(width, height, 24, Screen.SoftEdges);
        if (screen is not null)
        {
            frame.Copy(screen, larger, null, null);
            pictures.GiveBack(screen);
        }
        return screen = larger;
    }

    private void ShowScreen()
    {
        if (screen is null)
            return;
        frame.Copy(screen, null, null, null);
        pictures.GiveBack(screen);
        screen = null;
    }

    /// <summary>Sends what a camera has drawn through the components beside it, one after another.</summary>
    private void PassImage(IReadOnlyList<Component> beside, Picture target)
    {
        imagePasses.Clear();
        for (int i = 0; i < beside.Count; i++)
        {
            if (Wants(beside[i], Callbacks.OnImage))
                imagePasses.Add(beside[i]);
        }
        if (imagePasses.Count == 0)
            return;
        Picture image = Borrow(target.Width, target.Height);
        frame.Copy(target, image, null, null);
        foreach (Component component in imagePasses)
        {
            Picture changed = Borrow(target.Width, target.Height);
            int steps = frame.Steps.Length;
            Guard.Call((component, image, changed), static pass => pass.component.OnImage(pass.image, pass.changed));
            if (frame.Steps.Length == steps)
                frame.Copy(image, changed, null, null);
            GiveBack(image);
            image = changed;
        }
        frame.Copy(image, target, null, null);
        GiveBack(image);
    }

    private void TellWhoIsSeen()
    {
        for (int i = 0; i < Renderers.Count; i++)
            Tell(Renderers[i], Renderers[i].SeenFrame == Clock.FrameCount);
    }

    private static void Tell(Renderer renderer, bool isSeen)
    {
        if (renderer.IsSeen == isSeen)
            return;
        renderer.IsSeen = isSeen;
        IReadOnlyList<Component> beside = renderer.Owner.Components;
        for (int i = 0; i < beside.Count; i++)
        {
            if (!Wants(beside[i], Callbacks.OnSeen))
                continue;
            if (isSeen)
                Guard.Call(beside[i], static component => component.OnSeen());
            else
                Guard.Call(beside[i], static component => component.OnUnseen());
        }
    }

    private static bool Wants(Component component, Callbacks callback) =>
        component.IsOn && (CallbacksOf.Class(component.GetType()) & callback) != 0;
}
