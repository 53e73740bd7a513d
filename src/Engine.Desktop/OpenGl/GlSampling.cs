/*
 * Turns a texture's filter and wrap settings into OpenGL parameters. They belong to the texture
 * bound to the active unit, so the caller must bind it first, and they last until they are set
 * again.
 */
using Silk.NET.OpenGL;

namespace Engine.Desktop;

/// <summary>Sets the filter and wrap modes of the bound texture.</summary>
internal static class GlSampling
{
    /// <param name="mips">Null for a texture without mip levels.</param>
    public static void Set(GL gl, Texture texture, MipFilter? mips)
    {
        // The first match wins, so point filtering overrides mips. A mipmap filter on a texture
        // that lacks its levels would make it incomplete, hence plain Linear for null.
        TextureMinFilter smaller = mips switch
        {
            _ when texture.PointFiltered => TextureMinFilter.Nearest,
            MipFilter.Linear => TextureMinFilter.LinearMipmapLinear,
            MipFilter.Nearest => TextureMinFilter.LinearMipmapNearest,
            _ => TextureMinFilter.Linear,
        };
        TextureMagFilter larger = texture.PointFiltered ? TextureMagFilter.Nearest : TextureMagFilter.Linear;
        TextureWrapMode edge = texture.Repeats ? TextureWrapMode.Repeat : TextureWrapMode.ClampToEdge;
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)smaller);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)larger);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)edge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)edge);
    }
}
