using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Builds a frame's draw list: the cameras by depth, the meshes visible to each, and the post-processing of the components on
/// their objects.
/// </summary>
public sealed class RenderPipeline
{
    private const int ScreenDepthBits = 24;

    private readonly DrawList frame = new();
    private readonly RenderTargetPool targets = new();
    private readonly List<Component> imagePasses = [];
    private readonly CameraCuller culler;
    private Camera? current;
    private RenderTarget? screen;

    // The screen's image after post-processing. It is copied back only for a camera that needs the screen's samples or depth.
    private RenderTarget? processedScreen;

    // The first commands that render into those two; null once the screen has been sampled.
    private int? screenStart;
    private int processedStart;

    internal RenderPipeline(string shaderFolder)
    {
        culler = new(this, frame);
        Shaders = new(shaderFolder);
    }

    internal List<Camera> Cameras { get; } = [];
    internal List<Renderer> Renderers { get; } = [];
    internal List<QueuedMesh> QueuedMeshes { get; } = [];
    internal List<Projector> Projectors { get; } = [];
    internal List<Sun> Suns { get; } = [];
    internal WorldBend? Bend { get; set; }
    internal Uniforms GlobalUniforms { get; } = new();
    internal ShaderLibrary Shaders { get; }

    /// <summary>The default particle mesh.</summary>
    internal Mesh ParticleQuad { get; } = Primitives.Quad();

    internal Camera? MainCamera
    {
        get
        {
            foreach (Camera camera in Cameras)
            {
                if (camera.IsMain && !camera.IsDestroyed)
                    return camera;
            }
            return null;
        }
    }

    /// <summary>Draws a mesh in this frame only, for every camera that renders the layer. It needs no scene object.</summary>
    public static void QueueMesh(Mesh mesh, in Matrix transform, Material material, int layer) =>
        Game.Rendering.QueuedMeshes.Add(new(mesh, transform, material, layer));

    /// <summary>
    /// Draws a mesh after everything else of the current camera, with one pass of a material: only within
    /// <see cref="Component.OnRendered"/>.
    /// </summary>
    public static void DrawImmediate(Mesh mesh, in Matrix transform, Material material, int pass = 0)
    {
        if (Game.Rendering.current is null)
        {
            Log.Error($"{mesh.Name} can be drawn immediately only while a camera's OnRendered runs.");
            return;
        }
        DrawList frame = Game.Rendering.frame;
        int instance = frame.AddInstance(frame.AddMatrix(transform));
        frame.Draw(mesh, material.Shader.Passes[pass], material.Uniforms, instance, 1, material.Shader.Bends);
    }

    /// <summary>
    /// Copies a texture to a render target, unchanged or through one pass of a material, which samples it as "_MainTex".
    /// </summary>
    public static void Blit(Texture source, RenderTarget target, Material? material = null, int pass = 0) =>
        Game.Rendering.frame.Blit(source, target, material?.Shader.Passes[pass], material?.Uniforms);

    /// <summary>A temporary render target. Release it as soon as nothing more will sample it.</summary>
    public static RenderTarget AcquireTarget(int width, int height, int depthBits = 0) =>
        Game.Rendering.targets.Acquire(width, height, depthBits, multisampling: false);

    public static void ReleaseTarget(RenderTarget target) => Game.Rendering.targets.Release(target);

    internal void Add(Renderer renderer)
    {
        if (!renderer.IsRegistered)
            Renderers.Add(renderer);
        renderer.IsRegistered = true;
    }

    /// <summary>Renders the current scene.</summary>
    internal void RenderFrame()
    {
        ForgetRenderersThatAreOff();
        PublishUniforms();
        SortCameras();
        // Callbacks may enable or disable cameras, so iterate by index.
        for (int i = 0; i < Cameras.Count; i++)
            Draw(Cameras[i]);
        ShowScreen();
        RaiseVisibilityChanges();
        QueuedMeshes.Clear();
        Log.Postpone(frame, static frame => Game.Device.Draw(frame));
        frame.Clear();
        targets.Trim();
    }

    private void ForgetRenderersThatAreOff()
    {
        int kept = 0;
        for (int i = 0; i < Renderers.Count; i++)
        {
            Renderer renderer = Renderers[i];
            renderer.IsRegistered = renderer.IsActive;
            if (renderer.IsActive)
                Renderers[kept++] = renderer;
            else
                RaiseVisibility(renderer, isVisible: false);
        }
        Renderers.RemoveRange(kept, Renderers.Count - kept);
    }

    /// <summary>The scene's global uniforms, which apply unless a material has one of the same name.</summary>
    private void PublishUniforms()
    {
        Sun? sun = Suns.Count > 0 ? Suns[0] : null;
        Vector3 direction = sun?.Owner.Forward ?? default;
        GlobalUniforms.Set("_SunDirection", new Vector4(direction.X, direction.Y, direction.Z, 0));
        GlobalUniforms.Set("_SunColor", sun is null ? Color.Clear : sun.Color * sun.Intensity);
        GlobalUniforms.Set("_Time", Clock.Seconds);
        RenderSettings.Publish(GlobalUniforms);
        WorldBend.Publish(Bend, GlobalUniforms);
    }

    /// <summary>By depth; equal ones in the order in which they were enabled. They are few and mostly sorted.</summary>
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
        RenderTarget target = camera.Target is { IsDestroyed: false } own ? own : ScreenFor(camera);
        var view = new CameraView
        {
            Target = target,
            Viewport = camera.PixelRect((target.Width, target.Height)),
            Clear = camera.Clear,
            Background = camera.Background,
            Position = camera.Owner.Position,
            WorldToCamera = camera.WorldToCamera,
            Projection = camera.Projection,
        };
        // A pooled render target still holds an older frame's pixels.
        if (isFirst && ReferenceEquals(target, screen) && view.Clear != ClearMode.Color)
            (view.Clear, view.Background) = (ClearMode.Color, Color.Black);
        frame.Begin(view);
        culler.Append(camera, view);
        current = camera;
        IReadOnlyList<Component> beside = camera.Owner.Components;
        for (int i = 0; i < beside.Count; i++)
        {
            if (Wants(beside[i], Callbacks.OnRendered))
                Guard.Call(beside[i], static component => component.OnRendered());
        }
        current = null;
        PostProcess(beside, target);
    }

    /// <summary>
    /// The render target that the window will show. It starts at the world's resolution; the first full-resolution camera
    /// upscales it, for itself and all later cameras. Widgets alone need no multisampling.
    /// </summary>
    private RenderTarget ScreenFor(Camera camera)
    {
        int height = Math.Max(1, camera.FullResolution ? Screen.Height : screen?.Height ?? Screen.WorldHeight);
        bool isOverlay = IsFlatOverlay(camera);
        bool multisampling = Screen.Multisampling && !isOverlay;
        ApplyProcessedScreen(keepsTarget: !isOverlay);
        if (screen?.Height == height && screen.Multisampling == multisampling)
            return screen;
        int width = Math.Max(1, Maths.Round((float)Screen.Width * height / Math.Max(1, Screen.Height)));
        RenderTarget next = targets.Acquire(width, height, ScreenDepthBits, multisampling);
        screenStart = frame.Commands.Length;
        if (screen is not null)
        {
            frame.Blit(screen, next, null, null);
            targets.Release(screen);
        }
        return screen = next;
    }

    /// <summary>
    /// A UI camera without solid models: the edges of what it shows are in the textures' alpha. A model is known by its shader,
    /// since its material takes a queue among the widgets.
    /// </summary>
    private bool IsFlatOverlay(Camera camera)
    {
        if (!camera.FullResolution || camera.Clear == ClearMode.Nothing)
            return false;
        foreach (Renderer renderer in CollectionsMarshal.AsSpan(Renderers))
        {
            if (renderer is { IsActive: true, IsDestroyed: false } && (camera.CullingMask >> renderer.Owner.Layer & 1) != 0 &&
                renderer.SharedMaterial?.Shader.RenderQueue < DrawOrder.FirstSortedByDistance)
                return false;
        }
        return true;
    }

    private void ApplyProcessedScreen(bool keepsTarget)
    {
        if (processedScreen is null)
            return;
        if (keepsTarget)
            frame.Blit(processedScreen, screen, null, null);
        else
            (screen, processedScreen, screenStart) = (processedScreen, screen!, processedStart);
        targets.Release(processedScreen);
        processedScreen = null;
    }

    private void ShowScreen()
    {
        ApplyProcessedScreen(keepsTarget: false);
        if (screen is null)
            return;
        bool isLikeWindow = !screen.Multisampling && (screen.Width, screen.Height) == (Screen.Width, Screen.Height);
        if (!isLikeWindow || screenStart is not { } start || !frame.TryRedirectToWindow(screen, start))
            frame.Blit(screen, null, null, null);
        targets.Release(screen);
        screen = null;
    }

    /// <summary>Runs a camera's image through the post-processing components on its object, in order.</summary>
    private void PostProcess(IReadOnlyList<Component> beside, RenderTarget target)
    {
        imagePasses.Clear();
        for (int i = 0; i < beside.Count; i++)
        {
            if (Wants(beside[i], Callbacks.OnPostProcess))
                imagePasses.Add(beside[i]);
        }
        if (imagePasses.Count == 0)
            return;
        bool isScreen = ReferenceEquals(target, screen);
        RenderTarget image = target;
        int steps = 0;
        foreach (Component component in imagePasses)
        {
            RenderTarget changed = AcquireTarget(target.Width, target.Height, isScreen ? ScreenDepthBits : 0);
            steps = frame.Commands.Length;
            Guard.Call((component, image, changed), static pass => pass.component.OnPostProcess(pass.image, pass.changed));
            if (frame.Commands.Length == steps)
                frame.Blit(image, changed, null, null);
            if (!ReferenceEquals(image, target))
                ReleaseTarget(image);
            image = changed;
        }
        if (isScreen)
        {
            (processedScreen, processedStart, screenStart) = (image, steps, null);
            return;
        }
        frame.Blit(image, target, null, null);
        ReleaseTarget(image);
    }

    private void RaiseVisibilityChanges()
    {
        for (int i = 0; i < Renderers.Count; i++)
            RaiseVisibility(Renderers[i], Renderers[i].VisibleFrame == Clock.FrameCount);
    }

    private static void RaiseVisibility(Renderer renderer, bool isVisible)
    {
        if (renderer.IsVisible == isVisible)
            return;
        renderer.IsVisible = isVisible;
        IReadOnlyList<Component> beside = renderer.Owner.Components;
        for (int i = 0; i < beside.Count; i++)
        {
            if (!Wants(beside[i], Callbacks.OnVisible))
                continue;
            if (isVisible)
                Guard.Call(beside[i], static component => component.OnVisible());
            else
                Guard.Call(beside[i], static component => component.OnInvisible());
        }
    }

    private static bool Wants(Component component, Callbacks callback) =>
        component.IsActive && (CallbacksOf.Class(component.GetType()) & callback) != 0;
}
