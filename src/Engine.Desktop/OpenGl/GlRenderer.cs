/*
 * Plays back a frame's draw list: a camera command binds a target and fills the view's values,
 * mesh commands draw with them, and blits copy or filter a source into a target. Draw frees
 * abandoned resources and uploads the frame's matrices and instances before it runs the commands
 * in order. Passes and meshes get their OpenGL copies on first use and keep them in
 * DeviceResource. Neighbouring meshes with equal state share one setup through last, which
 * whatever disturbs that state must reset to null.
 */
using System.Collections.Concurrent;
using Silk.NET.OpenGL;

namespace Engine.Desktop;

/// <summary>Executes draw lists with OpenGL 3.3.</summary>
internal sealed unsafe class GlRenderer : IDisposable
{
    private readonly GL gl = GlFunctions.Load();
    /// <summary>
    /// Finalisers add to this from their own thread, hence the concurrent queue.
    /// </summary>
    private readonly ConcurrentQueue<GlResource> abandoned = new();
    private readonly GlTextures textures;
    private readonly GlBufferTexture matrices, instances;
    private readonly Uniforms viewValues = new(), copyValues = new(), projectedValues = new();
    private readonly ShaderPass copyPass = BuiltInPasses.Blit(), resolvePass = BuiltInPasses.Resolve(), fallbackPass = BuiltInPasses.Fallback();
    /// <summary>
    /// OpenGL's core profile needs a vertex array bound for each draw call, even for a blit's
    /// triangle, which has no vertex data.
    /// </summary>
    private readonly uint emptyArray;

    /// <summary>
    /// The state that the last mesh was set up with; null forces a full setup for the next one.
    /// </summary>
    private (ShaderPass Pass, VertexMode Mode, Uniforms Values, Uniforms? Projector)? last;
    /// <summary>
    /// Set by Use. It stays current while UseFor skips the setup, so Draw can still reach its
    /// per-mesh uniforms.
    /// </summary>
    private GlProgram? program;

    public GlRenderer()
    {
        textures = new(gl, abandoned);
        matrices = new(gl, GlProgram.Matrices, SizedInternalFormat.Rgba32f);
        instances = new(gl, GlProgram.Instances, SizedInternalFormat.R32i);
        emptyArray = gl.GenVertexArray();
        projectedValues.Set("_HasProjector", true);
        // Triangles that are clockwise on screen face the viewer; the culling in GlState depends
        // on this.
        gl.FrontFace(FrontFaceDirection.CW);
        gl.Enable(EnableCap.Multisample);
        // Default attributes for vertices without normals, colours and tangents.
        gl.VertexAttrib3(1, 0f, 1f, 0f);
        gl.VertexAttrib4(3, 1f, 1f, 1f, 1f);
        gl.VertexAttrib4(4, 1f, 0f, 0f, 1f);
    }

    public void Prepare(Texture texture) => textures.Prepare(texture);

    public void Draw(DrawList frame, int windowWidth, int windowHeight)
    {
        // OpenGL objects can only be deleted where the context is current, so the finalisers leave
        // that to this loop.
        while (abandoned.TryDequeue(out GlResource? copy))
            copy.Dispose();
        matrices.Fill(frame.MatrixRows);
        instances.Fill(frame.Instances);
        last = null;
        // Without a camera for the world, widgets would be drawn over older frames.
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        gl.ClearColor(0, 0, 0, 1);
        // Clearing obeys the scissor test, which Begin switches off again after its own use, so
        // this reaches the whole window.
        gl.Clear(ClearBufferMask.ColorBufferBit);
        foreach (ref readonly DrawCommand command in frame.Commands)
        {
            switch (command.Kind)
            {
                case DrawCommandKind.Camera:
                    Begin(frame.Views[command.View]);
                    break;
                case DrawCommandKind.Mesh:
                    Draw(command, frame.IndexRanges[command.IndexRanges]);
                    break;
                case DrawCommandKind.Blit:
                    Copy(command, windowWidth, windowHeight);
                    break;
            }
        }
        // OpenGL keeps an error until it is read, so one check covers all calls since the last
        // one. It gives the kind of error, not the call that caused it.
        if (gl.GetError() is var error && error != GLEnum.NoError)
            Log.Error($"OpenGL reported an error in frame {Clock.FrameCount}: {error}.");
    }

    /// <summary>The window's current pixels, bottom row first.</summary>
    public uint[] ReadWindow(int width, int height)
    {
        var pixels = new uint[width * height];
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        // The bytes arrive in the order red, green, blue, alpha, so alpha is the top byte of a
        // little-endian uint: 0x00332211 becomes 0xFF332211 below.
        gl.ReadPixels<uint>(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
        // The window is opaque, whatever the framebuffer's alpha.
        foreach (ref uint pixel in pixels.AsSpan())
            pixel |= 0xFF000000;
        return pixels;
    }

    /// <summary>
    /// Stops at the first pass that fails. The programs are kept with their passes, so drawing
    /// reuses them.
    /// </summary>
    public bool Supports(Shader shader) => shader.Passes.All(pass => ProgramsOf(pass).Compiles());

    public void Dispose()
    {
        // Freeing the buffers calls OpenGL, so gl must be disposed last.
        matrices.Free();
        instances.Free();
        gl.Dispose();
    }

    private void Begin(in CameraView view)
    {
        BindToDraw(view.Target);
        Rect area = view.Viewport;
        gl.Viewport((int)area.X, (int)area.Y, (uint)area.Width, (uint)area.Height);
        if (view.Clear != ClearMode.Nothing)
        {
            // Clearing ignores the viewport. Without the scissor, a camera with a small viewport
            // would wipe the rest of its target.
            gl.Enable(EnableCap.ScissorTest);
            gl.Scissor((int)area.X, (int)area.Y, (uint)area.Width, (uint)area.Height);
            // The depth mask also applies to clearing, and the last pass may have left it off.
            gl.DepthMask(true);
            gl.ClearColor(view.Background.R, view.Background.G, view.Background.B, view.Background.A);
            // Modes other than Color and Nothing keep the colours and clear only depth and
            // stencil.
            ClearBufferMask color = view.Clear == ClearMode.Color ? ClearBufferMask.ColorBufferBit : ClearBufferMask.None;
            gl.Clear(color | ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit);
            gl.Disable(EnableCap.ScissorTest);
        }
        viewValues.Set("_WorldToClip", view.Projection * view.WorldToCamera);
        viewValues.Set("_WorldToCamera", view.WorldToCamera);
        viewValues.Set("_CameraPosition", new Vector4(view.Position.X, view.Position.Y, view.Position.Z, 0));
        viewValues.Set("_TargetSize", new Vector4(area.Width, area.Height, 0, 0));
        // The contents of viewValues have changed, which comparing last wouldn't reveal.
        last = null;
    }

    private void Draw(in DrawCommand command, ReadOnlySpan<IndexRange> ranges)
    {
        Mesh mesh = command.Mesh!;
        // NewCopy marks all buffers dirty, so a new copy is filled by the update that follows.
        var copy = (GlMesh)(mesh.DeviceResource ??= NewCopy(mesh));
        if (mesh.DirtyBuffers != MeshBuffers.None)
            copy.Update(mesh);
        if (copy.IndexCount == 0)
            return;
        VertexMode mode = command.AreParticles ? VertexMode.Particles : mesh.IsSkinned ? VertexMode.Skinned : VertexMode.Rigid;
        UseFor(command, mode);
        copy.Bind();
        // These differ between meshes that share a setup, so they are written even when UseFor
        // returns early. It must run first, as it selects the program.
        gl.Uniform1(program!.FirstInstance, command.FirstInstance);
        gl.Uniform1(program.Bends, command.Bends ? 1 : 0);
        if (ranges.IsEmpty)
            copy.Draw(command.InstanceCount);
        else
            copy.Draw(ranges);
        if (command.Pass!.Flushes)
            gl.Flush();
    }

    private GlMesh NewCopy(Mesh mesh)
    {
        mesh.DirtyBuffers = MeshBuffers.All;
        return new(gl, abandoned);
    }

    private void Copy(in DrawCommand command, int windowWidth, int windowHeight)
    {
        // A blit replaces the program and the render state, so the next mesh needs a full setup.
        last = null;
        (int width, int height) = command.Target is null ? (windowWidth, windowHeight) : (command.Target.Width, command.Target.Height);
        var source = command.Source as RenderTarget;
        // Null unless the source is a live render target of exactly the destination's size;
        // otherwise it has to be sampled and scaled.
        GlRenderTarget? sameSize = source is { IsDestroyed: false } && (source.Width, source.Height) == (width, height) ? textures.Get(source) : null;
        BindToDraw(command.Target);
        // With equal sizes, no multisampling on either side and no pass of its own, the pixels can
        // be copied without a shader.
        if (command.Pass is null && sameSize is { IsMultisampled: false } && (command.Target is null || !textures.Get(command.Target).IsMultisampled))
        {
            sameSize.CopyToBoundTarget();
            return;
        }
        // A multisampled 1920 × 1080 source gets resolvePass for a target of that size, but
        // copyPass for one of 960 × 540, because sameSize is then null.
        ShaderPass pass = command.Pass ?? (sameSize is { IsMultisampled: true } ? resolvePass : copyPass);
        bool resolves = pass.Resolves && sameSize is { IsMultisampled: true };
        // Binding the source as a texture would make GlRenderTarget resolve it too, although the
        // shader reads its samples directly.
        copyValues.Set("_MainTex", resolves ? null : command.Source);
        copyValues.Set("_IsSourceMultisampled", resolves);
        copyValues.Set("_TargetSize", new Vector4(width, height, 0, 0));
        if (resolves)
            sameSize!.BindSamples();
        gl.Viewport(0, 0, (uint)width, (uint)height);
        // Without uniforms of its own, copyValues stands in twice, which changes nothing as the
        // first match wins.
        Use(pass, VertexMode.FullScreen, [copyValues, command.Uniforms ?? copyValues, Uniforms.Global]);
        gl.BindVertexArray(emptyArray);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }

    private void BindToDraw(RenderTarget? target)
    {
        if (target is null)
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        else
            textures.Get(target).BindToDraw();
    }

    private void UseFor(in DrawCommand command, VertexMode mode)
    {
        (ShaderPass pass, Uniforms values, Uniforms? projector) = (command.Pass!, command.Uniforms!, command.ProjectorUniforms);
        if (last == (pass, mode, values, projector))
            return;
        last = (pass, mode, values, projector);
        // The command's own values come first and hide the projector's, the camera's and the
        // global ones of the same name.
        if (projector is null)
            Use(pass, mode, [values, viewValues, Uniforms.Global]);
        else
            Use(pass, mode, [values, projector, projectedValues, viewValues, Uniforms.Global]);
    }

    private void Use(ShaderPass pass, VertexMode mode, ReadOnlySpan<Uniforms> sets)
    {
        program = ProgramOf(pass, mode, sets);
        program.Use();
        program.Set(sets, textures, pass.Mips);
        // Mips and render state come from the requested pass, even when the fallback's program
        // draws it.
        GlState.Set(gl, pass, fullScreen: mode == VertexMode.FullScreen);
    }

    /// <summary>The pass's program, or the fallback if it fails to compile.</summary>
    private GlProgram ProgramOf(ShaderPass pass, VertexMode mode, ReadOnlySpan<Uniforms> sets) =>
        ProgramsOf(pass).ProgramFor(mode, sets) ?? ProgramsOf(fallbackPass).ProgramFor(VertexMode.Rigid, [])
        ?? throw new InvalidOperationException("This system's OpenGL can't run the simplest shader: the log has the driver's message.");

    private GlPass ProgramsOf(ShaderPass pass) => (GlPass)(pass.DeviceResource ??= new GlPass(gl, abandoned, pass));
}
