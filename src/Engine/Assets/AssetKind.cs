using System.Text.Json;

namespace Engine;

/// <summary>A kind of asset, with the files that it is read from: the first extension that exists is taken.</summary>
internal sealed record AssetKind(Type Type, Func<ContentFile, Asset?> Read, params string[] Extensions)
{
    // A new kind of asset needs one line here.
    private static readonly AssetKind[] all =
    [
        new(typeof(Template), TemplateReader.Read, ".json"),
        new(typeof(DataAsset), DataReader.Read, ".json"),
        new(typeof(Material), MaterialReader.Read, ".json"),
        new(typeof(Texture), LoadTexture, ".png"),
        new(typeof(SpriteAsset), SpriteReader.Read, ".png", ".sprite"),
        new(typeof(Mesh), MeshFile.Read, ".mesh"),
        new(typeof(Clip), ClipReader.Read, ".clip", ".json"),
        new(typeof(Sound), static file => new Sound(file.ReadBytes()) { Name = Path.GetFileName(file.Id) }, ".ogg", ".wav", ".mp3"),
        new(typeof(TextAsset), static file => new TextAsset(file.Id, file.ReadBytes()), ".txt", ".bytes", ".xml", ".lua", ".json"),
    ];

    private static Texture LoadTexture(ContentFile file)
    {
        var texture = new Texture(file.ReadBytes()) { Name = Path.GetFileName(file.Id) };
        Game.Device.Prepare(texture);
        return texture;
    }

    /// <summary>The kind that a class of asset belongs to; a template's file provides its objects and components too.</summary>
    public static AssetKind? Of(Type type)
    {
        if (type == typeof(SceneObject) || type.IsAssignableTo(typeof(Component)))
            type = typeof(Template);
        foreach (AssetKind kind in all)
        {
            if (type.IsAssignableTo(kind.Type))
                return kind;
        }
        return null;
    }

    /// <summary>The kind of asset that a file holds.</summary>
    public static AssetKind? Of(ContentFile file)
    {
        if (file.Extension != ".json")
            return Array.Find(all, kind => kind.Extensions.Contains(file.Extension));
        if (!ValueReader.TryParse(file, out JsonElement json))
            return Of(typeof(Template));
        return Of(json.ValueKind != JsonValueKind.Object ? typeof(TextAsset)
            : json.TryGetProperty("type", out _) ? typeof(DataAsset)
            : json.TryGetProperty("shader", out _) ? typeof(Material)
            : json.TryGetProperty("tracks", out _) ? typeof(Clip)
            : json.TryGetProperty("components", out _) || json.TryGetProperty("children", out _) || json.TryGetProperty("from", out _) ? typeof(Template)
            : typeof(TextAsset));
    }
}
