using System.Text;

namespace Engine;

/// <summary>
/// Reads a sprite that has an id of its own: a whole PNG file, or a ".sprite" file that names a region of an atlas, such as
/// "ui/common#star". Those of one atlas are batched.
/// </summary>
internal static class SpriteReader
{
    public static SpriteAsset? Read(ContentFile file)
    {
        if (file.Extension == ".png")
            return file.Load<Texture>(file.Id) is { } texture ? new(texture) { Name = texture.Name } : null;
        string reference = Encoding.UTF8.GetString(file.ReadBytes()).Trim();
        if (reference.Split('#', 2) is not [string atlas, string name] || file.Load<Atlas>(atlas)?.Find(name) is not { } sprite)
        {
            Log.Warning($"{file.Path}: there is no sprite \"{reference}\".");
            return null;
        }
        // A copy: this file's asset is unloaded by itself, while the atlas keeps its own.
        return new(sprite.Texture, sprite.Area)
        {
            Name = Path.GetFileName(file.Id),
            Border = sprite.Border,
            Padding = sprite.Padding,
            PixelSize = sprite.PixelSize,
        };
    }
}
