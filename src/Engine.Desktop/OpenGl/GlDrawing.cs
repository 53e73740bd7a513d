/*
 * Turns a DrawList into OpenGL calls on the thread that owns the context. Draw frees what
 * finalisers left behind, uploads the frame's matrices and instances, then walks the steps in
 * order: a camera step binds its target and fills viewValues, a mesh step draws instances with
 * those values, and a copy step fills a whole target from a texture. Meshes and programs get their
 * GPU copies on first use and keep them in DeviceCopy. The fields last and program carry over from
 * step to step, so code that changes the program or the view's values must reset last.
 */
using System.Collections.Concurrent;
using Silk.NET.OpenGL;

namespace Engine.Desktop;

/// <summary>Draws finished frames with OpenGL 3.3.</summary>
internal sealed unsafe class GlDrawing : IDisposable
{
    private const int CornersByMatrix = 0, CornersByBones = 1, CornersOfPicture = 2, CornersOfParticles = 3;

    private readonly GL gl = GlFunctions.Load();
    private readonly ConcurrentQueue<GlCopy> abandoned = new();
    private readonly GlTextures textures;
    private readonly GlStream matrices, instances;
    private readonly ShaderValues viewValues = new(), copyValues = new();
    private readonly ShaderPass copyPass = BuiltInPasses.Copy();
    /// <summary>
    /// It has no attributes. The core profile needs some vertex array bound even for a draw that
    /// reads no vertex data, as in Copy.
    /// </summary>
    private readonly uint emptyArray;

    /// <summary>
    /// The pass and values that Use applied last, or null if the next mesh step must apply its own
    /// in full.
    /// </summary>
    private (ShaderPass Pass, ShaderValues Values)? last;
    private GlProgram? program, standIn;

    public GlDrawing()
    {
        textures = new(gl, abandoned);
        matrices = new(gl, GlProgram.Matrices, SizedInternalFormat.Rgba32f);
        instances = new(gl, GlProgram.Instances, SizedInternalFormat.R32i);
        emptyArray = gl.GenVertexArray();
        gl.FrontFace(FrontFaceDirection.CW);
        gl.Enable(EnableCap.Multisample);
        // What vertices have that come without normals, colours and tangents.
        gl.VertexAttrib3(1, 0f, 1f, 0f);
        // An attribute's current value belongs to the context, not to a vertex array. GlMesh
        // disables the array of an attribute that it has no data for, and the shader then reads
        // this one: white.
        gl.VertexAttrib4(3, 1f, 1f, 1f, 1f);
        gl.VertexAttrib4(4, 1f, 0f, 0f, 1f);
    }

    public void Prepare(Texture texture) => textures.Prepare(texture);

    public void Draw(DrawList frame, int windowWidth, int windowHeight)
    {
        // Finalisers run on a thread without the OpenGL context, so they only queue their copies,
        // and the deletion happens here.
        while (abandoned.TryDequeue(out GlCopy? copy))
            copy.Dispose();
        // Both uploads must precede the steps, which refer to this data only by index.
        matrices.Fill(frame.MatrixRows);
        instances.Fill(frame.Instances);
        // The values' contents may have changed since the last frame, though the objects are the
        // same.
        last = null;
        // Without a camera for the world, widgets would be drawn over older frames.
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        gl.ClearColor(0, 0, 0, 1);
        gl.Clear(ClearBufferMask.ColorBufferBit);
        foreach (ref readonly DrawStep step in frame.Steps)
        {
            switch (step.Kind)
            {
                case DrawStepKind.Camera:
                    Begin(frame.Views[step.View]);
                    break;
                case DrawStepKind.Mesh:
                    Draw(step);
                    break;
                case DrawStepKind.Copy:
                    Copy(step, windowWidth, windowHeight);
                    break;
            }
        }
        // OpenGL keeps an error until it is asked for, so this one check covers all the steps but
        // can't tell which of them failed.
        if (gl.GetError() is var error && error != GLEnum.NoError)
            Log.Error($"OpenGL could not draw a part of frame {Clock.FrameCount}: {error}.");
    }

    /// <summary>What the window shows now, from its lowest row.</summary>
    public uint[] ReadWindow(int width, int height)
    {
        // This reads the back buffer, so it belongs between Draw and the buffer swap.
        var pixels = new uint[width * height];
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        // The bytes come as R, G, B, A, so alpha is the top byte of a little-endian number:
        // 0x80402010 becomes 0xFF402010 below.
        gl.ReadPixels<uint>(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
        // The window is opaque, whatever its picture's alpha says.
        foreach (ref uint pixel in pixels.AsSpan())
            pixel |= 0xFF000000;
        return pixels;
    }

    public bool Supports(Shader shader)
    {
        foreach (ShaderPass pass in shader.Passes)
        {
            // The order of the arguments matters: ProgramOf may create standIn during this very
            // call, and the field is read only afterwards.
            if (ReferenceEquals(ProgramOf(pass), standIn))
                return false;
        }
        return true;
    }

    public void Dispose()
    {
        matrices.Free();
        instances.Free();
        gl.Dispose();
    }

    private void Begin(in CameraView view)
    {
        textures.Get(view.Target).BindToDraw();
        Rect area = view.Area;
        gl.Viewport((int)area.X, (int)area.Y, (uint)area.Width, (uint)area.Height);
        if (view.Clear != ClearMode.Nothing)
        {
            // Clearing ignores the viewport but obeys the scissor box. Without it, a camera for a
            // part of the target would wipe all of it.
            gl.Enable(EnableCap.ScissorTest);
            gl.Scissor((int)area.X, (int)area.Y, (uint)area.Width, (uint)area.Height);
            // Clearing also obeys the depth mask, which an earlier pass may have switched off.
            gl.DepthMask(true);
            gl.ClearColor(view.Background.R, view.Background.G, view.Background.B, view.Background.A);
            ClearBufferMask colour = view.Clear == ClearMode.Color ? ClearBufferMask.ColorBufferBit : ClearBufferMask.None;
            gl.Clear(colour | ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit);
            gl.Disable(EnableCap.ScissorTest);
        }
        viewValues.Set("_WorldToClip", view.Projection * view.WorldToCamera);
        viewValues.Set("_WorldToCamera", view.WorldToCamera);
        viewValues.Set("_CameraPosition", new Vector4(view.Position.X, view.Position.Y, view.Position.Z, 0));
        viewValues.Set("_TargetSize", new Vector4(area.Width, area.Height, 0, 0));
        // viewValues has new contents but is the same object, so Use would otherwise skip a
        // repeated pass and leave the former camera's matrices in its program.
        last = null;
    }

    private void Draw(in DrawStep step)
    {
        Mesh mesh = step.Mesh!;
        var copy = (GlMesh)(mesh.DeviceCopy ??= NewCopy(mesh));
        if (mesh.ChangedParts != MeshParts.None)
            copy.Update(mesh);
        // Checked only after the update, which sets IndexCount.
        if (copy.IndexCount == 0)
            return;
        Use(step.Pass!, step.Values!);
        copy.Bind();
        // OpenGL 3.3 has no first instance for a draw, and gl_InstanceID starts at 0, so the
        // shader adds this: with 40, instance 2 reads entry 42. It is set for each draw because
        // Use may return early.
        gl.Uniform1(program!.FirstInstance, step.FirstInstance);
        gl.Uniform1(program.Corners, step.AreParticles ? CornersOfParticles : mesh.IsSkinned ? CornersByBones : CornersByMatrix);
        gl.Uniform1(program.Bends, step.Bends ? 1 : 0);
        gl.DrawElementsInstanced(
            PrimitiveType.Triangles, (uint)copy.IndexCount, DrawElementsType.UnsignedInt, null, (uint)step.InstanceCount);
    }

    private GlMesh NewCopy(Mesh mesh)
    {
        // The new copy is empty. The caller tests ChangedParts right after this and so uploads the
        // whole mesh.
        mesh.ChangedParts = MeshParts.All;
        return new(gl, abandoned);
    }

    private void Copy(in DrawStep step, int windowWidth, int windowHeight)
    {
        (int width, int height) = step.Target is null ? (windowWidth, windowHeight) : (step.Target.Width, step.Target.Height);
        copyValues.Set("_MainTex", step.Source);
        copyValues.Set("_TargetSize", new Vector4(width, height, 0, 0));
        // Reading a picture may bring its samples together, which must not happen once the target is bound.
        textures.Bind(0, step.Source);
        if (step.Target is null)
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        else
            textures.Get(step.Target).BindToDraw();
        gl.Viewport(0, 0, (uint)width, (uint)height);
        ShaderPass pass = step.Pass ?? copyPass;
        program = ProgramOf(pass);
        program.Use();
        program.Set([copyValues, step.Values ?? copyValues, ShaderValues.Global], textures);
        GlState.Set(gl, pass, fillsPicture: true);
        gl.Uniform1(program.Corners, CornersOfPicture);
        gl.BindVertexArray(emptyArray);
        // With no attributes to read, the vertex shader has to derive its corners from
        // gl_VertexID.
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        last = null;
    }

    private void Use(ShaderPass pass, ShaderValues values)
    {
        // Compares references only: values that change between two steps of one frame would go
        // unnoticed.
        if (last is { } same && ReferenceEquals(same.Pass, pass) && ReferenceEquals(same.Values, values))
            return;
        last = (pass, values);
        program = ProgramOf(pass);
        program.Use();
        program.Set([values, viewValues, ShaderValues.Global], textures);
        GlState.Set(gl, pass, fillsPicture: false);
    }

    /// <summary>The pass's program; a stand-in if it can't be made, which the log tells once.</summary>
    private GlProgram ProgramOf(ShaderPass pass)
    {
        if (pass.DeviceCopy is GlProgram known)
            return known;
        GlProgram? made = GlProgram.Link(gl, abandoned, pass, out string fault);
        if (made is null)
        {
            Log.Error($"The shader {pass.Shader.Name} ({pass.Shader.Id}) can't be used: {fault.Trim()}");
            made = standIn ??= GlProgram.Link(gl, abandoned, BuiltInPasses.StandIn(), out fault)
                ?? throw new InvalidOperationException($"This system's OpenGL can't run the simplest shader: {fault}");
        }
        pass.DeviceCopy = made;
        return made;
    }
}
