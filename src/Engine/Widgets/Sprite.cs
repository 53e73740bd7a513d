namespace Engine;

/// <summary>Shows a sprite from an atlas, or a standalone one, in one of several fill modes.</summary>
public class Sprite : Widget
{
    private Atlas? atlas;
    private string spriteName = "";
    private SpriteAsset? asset, mask, currentSprite;
    private SpriteKind kind;
    private FillDirection fillDirection = FillDirection.Clockwise;
    private float fillAmount = 1;
    private bool fillsCenter = true;

    [Serialized]
    public Atlas? Atlas
    {
        get => atlas;
        set => Set(ref atlas, value);
    }

    /// <summary>Which sprite of the atlas it shows; with an unknown one, nothing.</summary>
    [Serialized]
    public string SpriteName
    {
        get => spriteName;
        set
        {
            if (spriteName != value)
                Set(ref spriteName, value ?? "");
        }
    }

    /// <summary>Shown instead of one of the atlas.</summary>
    [Serialized]
    public SpriteAsset? Asset
    {
        get => asset;
        set => Set(ref asset, value);
    }

    /// <summary>
    /// Its alpha masks the sprite, without an extra draw call. That needs a region of the same texture: any other mask is shown
    /// instead of the sprite, which looks the same for a plain colour.
    /// </summary>
    [Serialized]
    public SpriteAsset? Mask
    {
        get => mask;
        set => Set(ref mask, value);
    }

    [Serialized]
    public SpriteKind Kind
    {
        get => kind;
        set => Set(ref kind, value);
    }

    [Serialized]
    public FillDirection FillDirection
    {
        get => fillDirection;
        set => Set(ref fillDirection, value);
    }

    /// <summary>The fraction that a filled sprite shows, from 0 to 1.</summary>
    [Serialized]
    public float FillAmount
    {
        get => fillAmount;
        set
        {
            if (fillAmount != (value = Math.Clamp(value, 0, 1)))
                Set(ref fillAmount, value);
        }
    }

    /// <summary>Whether a nine-slice sprite draws its centre, or only its border.</summary>
    [Serialized]
    public bool FillsCenter
    {
        get => fillsCenter;
        set => Set(ref fillsCenter, value);
    }

    /// <summary>What it shows now.</summary>
    public SpriteAsset? CurrentSprite => asset is not null ? asset : atlas?.Find(spriteName);

    internal override Texture? RenderedTexture => currentSprite?.Texture;

    internal override Material? CustomMaterial => asset is null ? atlas?.Material : null;

    internal override void Draw(QuadList quads)
    {
        currentSprite = CurrentSprite;
        if (mask is not null && !ReferenceEquals(mask.Texture, currentSprite?.Texture))
            currentSprite = mask;
        if (currentSprite is not { Texture.IsDestroyed: false })
        {
            currentSprite = null;
            return;
        }
        var writer = new SpriteWriter(quads, currentSprite, Tint);
        Rect area = DrawnArea;
        if (area.Width <= 0 || area.Height <= 0)
            return;
        switch (kind)
        {
            case SpriteKind.NineSlice:
                writer.WriteNineSlice(area, fillsCenter);
                break;
            case SpriteKind.Tiled:
                writer.WriteTiles(area);
                break;
            case SpriteKind.Filled:
                writer.WriteFilled(area, fillDirection, fillAmount);
                break;
            default:
                writer.WriteSimple(LocalArea, DrawRegion);
                break;
        }
        if (mask is not null && mask != currentSprite)
            quads.Mask(LocalArea, mask.Uv);
    }

    private void Set<T>(ref T field, T value)
    {
        field = value;
        Change(WidgetChanges.Shape);
    }
}
