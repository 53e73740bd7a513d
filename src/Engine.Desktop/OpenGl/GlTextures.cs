using System.Collections.Concurrent;
using Silk.NET.OpenGL;

namespace Engine.Desktop;

/// <summary>Binds textures and pictures, which it brings to the device when they are first needed.</summary>
internal sealed class GlTextures(GL gl, ConcurrentQueue<GlCopy> abandoned)
{
    private readonly Texture white = new(1, 1) { Name = "white", Pixels = { [0] = uint.MaxValue } };

    /// <param name="unit">Where the program reads it.</param>
    /// <param name="texture">None is white.</param>
    public void Bind(int unit, Texture? texture)
    {
        gl.ActiveTexture(TextureUnit.Texture0 + unit);
        texture ??= white;
        if (texture is Picture picture)
            Get(picture).Bind(picture);
        else
            ((GlTexture)(texture.DeviceCopy ??= new GlTexture(gl, abandoned, texture))).Bind(texture);
    }

    public GlPicture Get(Picture picture) => (GlPicture)(picture.DeviceCopy ??= new GlPicture(gl, abandoned, picture));
}
