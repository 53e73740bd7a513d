using System.Collections.Concurrent;
using Silk.NET.OpenGL;

namespace Engine.Desktop;

/// <summary>
/// A render target in GPU memory. A multisampled one is resolved when something samples it. With a driver that has too few samples
/// none is, whatever was asked for.
/// </summary>
internal sealed unsafe class GlRenderTarget : GlResource
{
    private const uint Samples = 4;

    private readonly GL gl;
    private readonly uint texture, frame, sampledFrame, sampledColor, depth;
    private readonly uint width, height;
    private bool isDrawnAnew = true;

    public GlRenderTarget(GL gl, ConcurrentQueue<GlResource> abandoned, RenderTarget target) : base(abandoned)
    {
        this.gl = gl;
        (width, height) = ((uint)target.Width, (uint)target.Height);
        uint samples = target.Multisampling && CanMultisample(gl) ? Samples : 0;
        texture = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, width, height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxLevel, target.HasHalfSize ? 1 : 0);
        if (target.HasHalfSize)
            gl.GenerateMipmap(TextureTarget.Texture2D);
        // Its first use may be as a texture, while another target is being rendered to.
        int drawing = gl.GetInteger(GetPName.DrawFramebufferBinding);
        frame = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        gl.FramebufferTexture2D(
            FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, texture, 0);
        if (samples > 0)
        {
            sampledFrame = gl.GenFramebuffer();
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, sampledFrame);
            sampledColor = gl.GenTexture();
            gl.BindTexture(TextureTarget.Texture2DMultisample, sampledColor);
            gl.TexImage2DMultisample(TextureTarget.Texture2DMultisample, samples, InternalFormat.Rgba8, width, height, true);
            gl.FramebufferTexture2D(
                FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2DMultisample, sampledColor, 0);
        }
        if (target.DepthBits > 0)
            depth = Attach(FramebufferAttachment.DepthStencilAttachment, InternalFormat.Depth24Stencil8, samples);
        // New GPU memory holds whatever was there before.
        gl.ClearColor(0, 0, 0, 0);
        gl.Clear(ClearBufferMask.ColorBufferBit);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, (uint)drawing);
    }

    public bool IsMultisampled => sampledFrame != 0;

    public void BindToDraw()
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, IsMultisampled ? sampledFrame : frame);
        isDrawnAnew = true;
    }

    /// <summary>Binds it to the active texture unit for sampling.</summary>
    public void Bind(RenderTarget target)
    {
        if (isDrawnAnew && IsMultisampled)
            Resolve();
        gl.BindTexture(TextureTarget.Texture2D, texture);
        if (isDrawnAnew && target.HasHalfSize)
            gl.GenerateMipmap(TextureTarget.Texture2D);
        isDrawnAnew = false;
        GlSampling.Set(gl, target, target.HasHalfSize ? MipFilter.Nearest : null);
    }

    /// <summary>Binds its samples, for a shader that resolves them itself.</summary>
    public void BindSamples()
    {
        gl.ActiveTexture(TextureUnit.Texture0 + GlProgram.Samples);
        gl.BindTexture(TextureTarget.Texture2DMultisample, sampledColor);
    }

    /// <summary>Copies its pixels to the bound framebuffer, which has the same size and no multisampling.</summary>
    public void CopyToBoundTarget()
    {
        gl.Disable(EnableCap.ScissorTest);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, IsMultisampled ? sampledFrame : frame);
        gl.BlitFramebuffer(
            0, 0, (int)width, (int)height, 0, 0, (int)width, (int)height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
    }

    protected override void Free()
    {
        gl.DeleteTextures([texture, sampledColor]);
        gl.DeleteFramebuffers([frame, sampledFrame]);
        gl.DeleteRenderbuffer(depth);
    }

    /// <summary>Textures and depth buffers have a limit each.</summary>
    private static bool CanMultisample(GL gl) =>
        Math.Min(gl.GetInteger(GLEnum.MaxColorTextureSamples), gl.GetInteger(GLEnum.MaxSamples)) >= Samples;

    private void Resolve()
    {
        int drawing = gl.GetInteger(GetPName.DrawFramebufferBinding);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, frame);
        CopyToBoundTarget();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, (uint)drawing);
    }

    private uint Attach(FramebufferAttachment attachment, InternalFormat format, uint samples)
    {
        uint buffer = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
        gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, samples, format, width, height);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, attachment, RenderbufferTarget.Renderbuffer, buffer);
        return buffer;
    }
}
