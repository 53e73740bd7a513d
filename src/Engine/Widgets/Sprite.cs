namespace Engine;

/// <summary>Shows a picture of an atlas, or one of its own, in one of several ways.</summary>
public class Sprite : Widget
{
    private Atlas? atlas;
    private string spriteName = "";
    private SpriteAsset? picture, shown;
    private SpriteKind kind;
    private FillDirection fillDirection = FillDirection.Clockwise;
    private float fillAmount = 1;
    private bool hasMiddle = true;

    [Saved]
    public Atlas? Atlas
    {
        get => atlas;
        set => Set(ref atlas, value);
    }

    /// <summary>Which sprite of the atlas it shows; with an unknown one, nothing.</summary>
    [Saved]
    public string SpriteName
    {
        get => spriteName;
        set
        {
            if (spriteName != value)
                Set(ref spriteName, value ?? "");
        }
    }

    /// <summary>Shown in place of one of the atlas.</summary>
    [Saved]
    public SpriteAsset? Picture
    {
        get => picture;
        set => Set(ref picture, value);
    }

    [Saved]
    public SpriteKind Kind
    {
        get => kind;
        set => Set(ref kind, value);
    }

    [Saved]
    public FillDirection FillDirection
    {
        get => fillDirection;
        set => Set(ref fillDirection, value);
    }

    /// <summary>The part that a filled one shows, from 0 to 1.</summary>
    [Saved]
    public float FillAmount
    {
        get => fillAmount;
        set
        {
            if (fillAmount != (value = Math.Clamp(value, 0, 1)))
                Set(ref fillAmount, value);
        }
    }

    /// <summary>Whether one in nine parts shows its middle, or only a frame.</summary>
    [Saved]
    public bool HasMiddle
    {
        get => hasMiddle;
        set => Set(ref hasMiddle, value);
    }

    /// <summary>What it shows now.</summary>
    public SpriteAsset? Shown => picture is not null ? picture : atlas?.Find(spriteName);

    internal override Texture? Texture => shown?.Texture;

    internal override Material? OwnMaterial => picture is null ? atlas?.Material : null;

    internal override void Draw(QuadList quads)
    {
        shown = Shown;
        if (shown is not { Texture.IsGone: false })
        {
            shown = null;
            return;
        }
        var writer = new SpriteWriter(quads, shown, Tint);
        Rect area = DrawnArea;
        if (area.Width <= 0 || area.Height <= 0)
            return;
        switch (kind)
        {
            case SpriteKind.NineParts:
                writer.WriteNineParts(area, hasMiddle);
                break;
            case SpriteKind.Tiled:
                writer.WriteTiles(area);
                break;
            case SpriteKind.Filled:
                writer.WriteFilled(area, fillDirection, fillAmount);
                break;
            default:
                writer.WritePlain(LocalArea, DrawnPart);
                break;
        }
    }

    private void Set<T>(ref T field, T value)
    {
        field = value;
        Change(WidgetChanges.Shape);
    }
}
