namespace ContentTool.Pictures;

/// <summary>The atlas "ui/common": frames and icons of all screens.</summary>
public sealed class ScreenSprites : Recipe
{
    public override ContentFiles Make()
    {
        var sheet = new SpriteSheet();
        Frames.AddTo(sheet);
        Icons.AddTo(sheet);
        var made = new ContentFiles();
        sheet.AddTo(made, "ui/common");
        return made;
    }
}
