/*
 * Collects the sprites of six classes in one sheet, which then draws and packs them all; no two of
 * them may use the same name.
 */
namespace ContentTool.Pictures;

/// <summary>The atlas "ui/common": all that screens are made of.</summary>
public sealed class ScreenSprites : Recipe
{
    public override ContentFiles Make()
    {
        var sheet = new SpriteSheet();
        Frames.AddTo(sheet);
        Icons.AddTo(sheet);
        Goods.AddTo(sheet);
        Portraits.AddTo(sheet);
        BattleIcons.AddTo(sheet);
        ArmyIcons.AddTo(sheet);
        var made = new ContentFiles();
        sheet.AddTo(made, "ui/common");
        return made;
    }
}
