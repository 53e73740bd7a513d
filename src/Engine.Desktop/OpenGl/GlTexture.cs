/*
 * Holds one texture's OpenGL object and keeps it in step with its asset. The constructor uploads
 * pixels from memory, the decoded levels of a file or, if neither will do, a checkerboard. Bind
 * then applies changed sampler settings and sends rows that were modified since the last upload.
 */
using System.Collections.Concurrent;
using Silk.NET.OpenGL;

namespace Engine.Desktop;

/// <summary>A texture in GPU memory.</summary>
internal sealed unsafe class GlTexture : GlResource
{
    private readonly GL gl;
    private readonly uint handle;
    private readonly bool hasMipmaps;
    /// <summary>
    /// Keeps Bind from writing rows of the asset's size into the 8 × 8 checkerboard.
    /// </summary>
    private bool isFallback;
    /// <summary>
    /// The settings last applied; null before the first Bind, which therefore sets them.
    /// </summary>
    private (bool PointFiltered, bool Repeats, MipFilter Mips)? sampling;

    /// <param name="levels">The mip levels of a texture from a file; null if that is corrupt.</param>
    public GlTexture(GL gl, ConcurrentQueue<GlResource> abandoned, Texture texture, Mipmaps? levels) : base(abandoned)
    {
        this.gl = gl;
        handle = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, handle);
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 4);
        int limit = gl.GetInteger(GetPName.MaxTextureSize);
        if (Math.Max(texture.Width, texture.Height) > limit)
        {
            ShowFallback(texture, $"is too large: it has {texture.Width} × {texture.Height} pixels, and this system shows {limit} at most");
        }
        else if (texture.File.Length == 0)
        {
            Create(0, texture.Width, texture.Height, texture.Pixels);
            // All rows have just been uploaded, so the first Bind needn't send them again.
            texture.DirtyRows = default;
        }
        else if (levels is null)
        {
            ShowFallback(texture, "can't be decoded: its file is damaged, or there is no memory for it");
        }
        else
        {
            // Point filtering reads only the largest level, so the others aren't uploaded. This is
            // decided once: Bind passes null for mips from then on, even if PointFiltered changes.
            hasMipmaps = !texture.PointFiltered;
            (int width, int height) = (texture.Width, texture.Height);
            for (int level = 0; level < (hasMipmaps ? levels.Count : 1); level++)
            {
                Create(level, width, height, levels[level]);
                (width, height) = (Mipmaps.Half(width), Mipmaps.Half(height));
            }
        }
    }

    /// <summary>Binds it to the active texture unit, uploading dirty rows and sampler settings.</summary>
    public void Bind(Texture texture, MipFilter mips)
    {
        gl.BindTexture(TextureTarget.Texture2D, handle);
        if (sampling != (texture.PointFiltered, texture.Repeats, mips))
        {
            sampling = (texture.PointFiltered, texture.Repeats, mips);
            GlSampling.Set(gl, texture, hasMipmaps ? mips : null);
        }
        // With 64 rows, a dirty range of 60 to 100 becomes 60 to 64, and 70 to 80 becomes 64 to
        // 64, which is empty. Using from as the lower limit of to rules out a negative count.
        int from = Math.Clamp(texture.DirtyRows.From, 0, texture.Height), to = Math.Clamp(texture.DirtyRows.To, from, texture.Height);
        if (from == to || isFallback)
            return;
        texture.DirtyRows = default;
        // Whole rows are sent: at a width of 16, rows 2 to 5 start at pixel 32 and take 48.
        ReadOnlySpan<uint> rows = texture.Pixels.AsSpan(from * texture.Width, (to - from) * texture.Width);
        gl.TexSubImage2D<uint>(
            TextureTarget.Texture2D, 0, 0, from, (uint)texture.Width, (uint)(to - from), PixelFormat.Rgba, PixelType.UnsignedByte, rows);
    }

    protected override void Free() => gl.DeleteTexture(handle);

    private void Create(int level, int width, int height, ReadOnlySpan<uint> pixels) => gl.TexImage2D(
        TextureTarget.Texture2D, level, InternalFormat.Rgba8, (uint)width, (uint)height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);

    /// <summary>A checkerboard that can't be mistaken for content.</summary>
    private void ShowFallback(Texture texture, string fault)
    {
        Log.Error($"The texture {texture} {fault}.");
        // This changes the asset itself, so that Bind picks the nearest filter and the squares
        // stay sharp.
        isFallback = texture.PointFiltered = true;
        uint bright = new Color(1, 0, 1).ToBytes(), dark = new Color(0.1f, 0.1f, 0.1f).ToBytes();
        // Row plus column decides the colour: pixel 0 is bright, 1 and 8 are dark, and 9 is bright
        // again.
        Create(0, 8, 8, [.. Enumerable.Range(0, 64).Select(i => ((i / 8 + i % 8) & 1) == 0 ? bright : dark)]);
    }
}
