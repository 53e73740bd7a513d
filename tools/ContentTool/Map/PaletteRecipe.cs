namespace ContentTool.Map;

/// <summary>The texture of everything that stands on the map.</summary>
public sealed class PaletteRecipe : Recipe
{
    public override ContentFiles Make()
    {
        var made = new ContentFiles();
        made.Add(MapPalette.Texture, ".png", MapPalette.Draw().ToPng());
        return made;
    }
}
