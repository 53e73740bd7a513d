using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace Engine.Desktop;

/// <summary>Binds textures and pictures, which it brings to the device when they are first needed.</summary>
internal sealed class GlTextures(GL gl, ConcurrentQueue<GlCopy> abandoned)
{
    private readonly Texture white = new(1, 1) { Name = "white", Pixels = { [0] = uint.MaxValue } };

    /// <summary>Files that other threads decode before their textures are first drawn.</summary>
    private readonly ConditionalWeakTable<Texture, Task<uint[][]?>> decoding = [];

    public void Prepare(Texture texture) => decoding.Add(texture, Task.Run(() => TextureLevels.Decode(texture)));

    /// <param name="unit">Where the program reads it.</param>
    /// <param name="texture">None is white.</param>
    public void Bind(int unit, Texture? texture)
    {
        gl.ActiveTexture(TextureUnit.Texture0 + unit);
        texture ??= white;
        if (texture is Picture picture)
            Get(picture).Bind(picture);
        else
            ((GlTexture)(texture.DeviceCopy ??= Make(texture))).Bind(texture);
    }

    public GlPicture Get(Picture picture) => (GlPicture)(picture.DeviceCopy ??= new GlPicture(gl, abandoned, picture));

    private GlTexture Make(Texture texture)
    {
        uint[][]? levels = null;
        if (texture.File.Length > 0)
            levels = decoding.TryGetValue(texture, out Task<uint[][]?>? begun) ? begun.Result : TextureLevels.Decode(texture);
        decoding.Remove(texture);
        return new(gl, abandoned, texture, levels);
    }
}
