/*
 * Lays out every sprite of the atlas from left to right, like words in a text, and starts a new
 * row when the next one has no room. The position x, y is the top left corner of the next cell,
 * and row holds the height of the tallest picture in the current row.
 */
namespace Gallery.Demos;

/// <summary>All frames and icons that screens use, at their usual size and below their names.</summary>
public sealed class CommonSprites : WidgetDemo
{
    protected override void Build()
    {
        float x = -600, y = 320, row = 0;
        foreach (string name in Atlas.Sprites.Keys)
        {
            SpriteAsset picture = Atlas.Find(name)!;
            // A picture with a border is meant to stretch, so it is drawn as nine slices and at
            // least 100 wide.
            bool isFrame = !picture.Border.AreZero;
            float width = isFrame ? MathF.Max(picture.FullSize.X, 100) : picture.FullSize.X, height = picture.FullSize.Y;
            // A cell is as wide as its picture or its name, at about 7 units a letter, whichever
            // is more.
            float room = MathF.Max(width, name.Length * 7) + 12;
            // The 26 leave room for the names: after a row 40 high, y goes from 320 to 254.
            if (x + room > 620)
                (x, y, row) = (-600, y - row - 26, 0);
            Sprite widget = Add<Sprite>(Root, name, x + room / 2, y - height / 2, width, height);
            (widget.Atlas, widget.SpriteName, widget.Kind) = (Atlas, name, isFrame ? SpriteKind.NineSlice : SpriteKind.Simple);
            AddLabel(Root, name, x + room / 2, y - height - 9, 12);
            x += room;
            row = MathF.Max(row, height);
        }
    }
}
