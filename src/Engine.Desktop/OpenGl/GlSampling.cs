using Silk.NET.OpenGL;

namespace Engine.Desktop;

/// <summary>Sets the filter and wrap modes of the bound texture.</summary>
internal static class GlSampling
{
    public static void Set(GL gl, Texture texture, bool hasMipmaps)
    {
        TextureMinFilter smaller = texture.PointFiltered ? TextureMinFilter.Nearest
            : hasMipmaps ? TextureMinFilter.LinearMipmapLinear : TextureMinFilter.Linear;
        TextureMagFilter larger = texture.PointFiltered ? TextureMagFilter.Nearest : TextureMagFilter.Linear;
        TextureWrapMode edge = texture.Repeats ? TextureWrapMode.Repeat : TextureWrapMode.ClampToEdge;
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)smaller);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)larger);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)edge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)edge);
    }
}
