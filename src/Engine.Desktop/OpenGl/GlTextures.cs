using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace Engine.Desktop;

/// <summary>Binds textures and render targets, uploading them on first use.</summary>
internal sealed class GlTextures(GL gl, ConcurrentQueue<GlResource> abandoned)
{
    private readonly Texture white = new(1, 1) { Name = "white", Pixels = { [0] = uint.MaxValue } };

    /// <summary>Files that other threads decode before their textures are first drawn.</summary>
    private readonly ConditionalWeakTable<Texture, Task<Mipmaps?>> decoding = [];

    public void Prepare(Texture texture) => decoding.Add(texture, Task.Run(() => Mipmaps.Decode(texture)));

    /// <param name="unit">The texture unit that the program samples.</param>
    /// <param name="texture">Null binds white.</param>
    /// <param name="mips">How it is sampled between its mip levels.</param>
    public void Bind(int unit, Texture? texture, MipFilter mips = MipFilter.Linear)
    {
        gl.ActiveTexture(TextureUnit.Texture0 + unit);
        texture ??= white;
        if (texture is RenderTarget target)
            Get(target).Bind(target);
        else
            ((GlTexture)(texture.DeviceResource ??= Make(texture))).Bind(texture, mips);
    }

    public GlRenderTarget Get(RenderTarget target) => (GlRenderTarget)(target.DeviceResource ??= new GlRenderTarget(gl, abandoned, target));

    private GlTexture Make(Texture texture)
    {
        if (texture.File.Length == 0)
            return new(gl, abandoned, texture, null);
        using Mipmaps? levels = decoding.TryGetValue(texture, out Task<Mipmaps?>? begun) ? begun.Result : Mipmaps.Decode(texture);
        decoding.Remove(texture);
        return new(gl, abandoned, texture, levels);
    }
}
