/*
 * Lays out samples of sprite drawing in one window, each with a caption below it. The upper half
 * shows how a picture fills its area, the lower half how a panel cuts its content and how alpha
 * reaches children. Stars builds the same content for each way of clipping, so that only the
 * clipping differs.
 */
namespace Gallery.Demos;

/// <summary>The ways in which a sprite fills its widget, masks and soft edges.</summary>
public sealed class Sprites : WidgetDemo
{
    protected override void Build()
    {
        Sprite window = AddSprite(Root, "window", 0, 0, 1160, 640);
        Caption(window, "plain", -460, 180);
        AddSprite(window, "guild", -460, 180, 120, 120, 1);
        Caption(window, "nine parts", -250, 180);
        AddSprite(window, "button", -250, 210, 180, 50, 1);
        // The same picture in a second shape, so that the parts can be compared at two sizes.
        AddSprite(window, "button", -250, 145, 60, 60, 1);
        Caption(window, "tiled", -20, 180);
        AddSprite(window, "star-off", -20, 180, 150, 110, 1).Kind = SpriteKind.Tiled;

        FillDirection[] directions = [FillDirection.Clockwise, FillDirection.CounterClockwise, FillDirection.Right, FillDirection.Up];
        Caption(window, "filled in part", 300, 180);
        for (int i = 0; i < directions.Length; i++)
        {
            // A dark, whole frame lies under each ring to show the part that is not filled. The
            // amounts are 0.3, 0.45, 0.6 and 0.75.
            AddSprite(window, "player-frame", 150 + i * 100, 180, 84, 84, 1).Color = new(0.25f, 0.28f, 0.34f);
            Sprite ring = AddSprite(window, "player-frame", 150 + i * 100, 180, 84, 84, 2);
            (ring.Kind, ring.FillDirection, ring.FillAmount) = (SpriteKind.Filled, directions[i], 0.3f + i * 0.15f);
        }

        Caption(window, "cut hard", -400, -130);
        Caption(window, "soft edges", -130, -130);
        Caption(window, "masked", 140, -130);
        Stars(window, ClipMode.Hard, -400);
        Stars(window, ClipMode.Soft, -130);
        Stars(window, ClipMode.Mask, 140);
        Caption(window, "faded with all below", 420, -130);
        Sprite faded = AddSprite(window, "player", 420, -130, 150, 150, 1);
        AddSprite(faded, "player-frame", 0, 0, 150, 150, 2);
        // Set on the portrait alone; the frame fades too because it is its child.
        faded.Alpha = 0.5f;
    }

    /// <summary>
    /// Takes the middle of the sample and puts the text 115 below it, so callers pass the same
    /// position to both.
    /// </summary>
    private static void Caption(Component below, string text, float x, float y) => AddLabel(below, text, x, y - 115, 18).Color = new(0.8f, 0.85f, 0.95f);

    private static void Stars(Component below, ClipMode clipping, float x)
    {
        var sceneObject = new SceneObject("panel") { Layer = Layer };
        sceneObject.SetParent(below.Owner, keepWorldTransform: false);
        sceneObject.LocalPosition = new(x, -130, 0);
        Panel panel = sceneObject.Add<Panel>();
        (panel.Depth, panel.Clipping, panel.ClipArea, panel.Softness) = (1, clipping, new(-85, -85, 170, 170), new(40, 40));
        // Mask and softness are given in all three cases, whichever of them the clipping uses.
        panel.Mask = Atlas.Find("guild");
        // At 220 it is wider than the clip area of 170, so there is something to cut on all sides.
        AddSprite(panel, "row-on", 0, 0, 220, 220);
        // Four by four, at -87, -29, 29 and 87: star 6 stands at 29, -29. The outer ones cross the
        // edge at 85.
        for (int i = 0; i < 16; i++)
            AddSprite(panel, "star", i % 4 * 58 - 87, i / 4 * 58 - 87, 44, 44, 1);
    }
}
