using System.Runtime.CompilerServices;
using ContentTool.Pictures;

namespace ContentTool.Map.Labels;

/// <summary>The sprites of the map's labels. All but the flags share one atlas, so that all labels are one draw call.</summary>
public sealed class LabelsRecipe : Recipe
{
    public const string Folder = "WorldTerrain/labels/";

    private const string Atlas = Folder + "atlas";

    private readonly SpriteSheet sheet = new();
    private readonly ContentFiles made = new();

    public override ContentFiles Make()
    {
        LabelPlates.AddTo(sheet);
        LabelIcons.AddTo(this);
        GuildArms.AddTo(this);
        sheet.AddTo(made, Atlas);
        NationFlags.AddTo(made);
        return made;
    }

    /// <summary>A sprite of the atlas that can also be loaded by an id of its own.</summary>
    internal void Add(string id, int size, Action<Drawing> draw, [CallerFilePath] string source = "")
    {
        sheet.Add(id, size, Icons.Space, draw, source);
        made.Add(id, ".sprite", $"{Atlas}#{id}");
    }
}
