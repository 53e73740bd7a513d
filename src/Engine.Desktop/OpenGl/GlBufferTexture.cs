/*
 * Pairs a buffer with a texture that views it: the constructor links the two, Fill replaces the
 * contents, and Free deletes both.
 */
using Silk.NET.OpenGL;

namespace Engine.Desktop;

/// <summary>A buffer texture: an array of numbers that is uploaded every frame and that shaders read by index.</summary>
internal sealed class GlBufferTexture
{
    private readonly GL gl;
    private readonly uint buffer, texture;

    public GlBufferTexture(GL gl, int unit, SizedInternalFormat format)
    {
        this.gl = gl;
        buffer = gl.GenBuffer();
        texture = gl.GenTexture();
        gl.BindBuffer(BufferTargetARB.TextureBuffer, buffer);
        // The texture stays bound to this unit, because Fill doesn't bind it again.
        gl.ActiveTexture(TextureUnit.Texture0 + unit);
        gl.BindTexture(TextureTarget.TextureBuffer, texture);
        gl.TexBuffer(TextureTarget.TextureBuffer, format, buffer);
    }

    public void Fill<T>(ReadOnlySpan<T> values) where T : unmanaged
    {
        gl.BindBuffer(BufferTargetARB.TextureBuffer, buffer);
        // This allocates new storage in the values' size. The texture refers to the buffer object,
        // so it needs no second TexBuffer.
        gl.BufferData(BufferTargetARB.TextureBuffer, values, BufferUsageARB.StreamDraw);
    }

    public void Free()
    {
        gl.DeleteTexture(texture);
        gl.DeleteBuffer(buffer);
    }
}
