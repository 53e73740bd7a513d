namespace Qorlith;

/// <summary>
/// A coat of arms or an icon. Its children are the mask with the background below it, the frame, and the icon. A background
/// without a sprite of its own shows the one that its template names in the atlas.
/// </summary>
public class WorldHUDBadge : WorldHUDWidget
{
    [Serialized] private SpriteAsset?[] _presetedBackgrounds = [], _presetedFrames = [], _presetedIcons = [], _presetedMasks = [];

    private Color _color;
    private int _backgroundType = -1, _frameType = -1, _iconType = -1, _maskType = -1;

    public override SpriteAsset? background
    {
        get => BackgroundImage.Asset;
        set
        {
            SetBackgroundSprite(value);
            _backgroundType = -1;
        }
    }

    public override SpriteAsset? frame
    {
        get => FrameImage.Asset;
        set
        {
            SetFrameSprite(value);
            _frameType = -2;
        }
    }

    public override SpriteAsset? icon
    {
        get => IconImage.Asset;
        set
        {
            SetIconSprite(value);
            _iconType = -1;
        }
    }

    public override SpriteAsset? mask
    {
        get => MaskImage.Asset;
        set
        {
            _maskType = -1;
            SetMaskSprite(value);
        }
    }

    public override int backgroundType
    {
        get => _backgroundType;
        set => UsePresetedBackground(value);
    }

    public override int frameType
    {
        get => _frameType;
        set => UsePresetedFrames(value);
    }

    public override int iconType
    {
        get => _iconType;
        set => UsePresetedIcons(value);
    }

    public override int maskType
    {
        get => _maskType;
        set => UsePresetedMasks(value);
    }

    /// <summary>Tints the background, and so brings it to light.</summary>
    public override Color color
    {
        set
        {
            if (value == _color)
                return;
            BackgroundImage.Color = _color = value;
            MaskImage.Owner.LocalScale = Vector3.One;
        }
    }

    public override float width => FrameImage.Width * defaultSize.X;

    // Found on first use: a widget may be filled before it has ever been active.
    private Sprite MaskImage => field ??= Owner.Child(0).Get<Sprite>()!;
    private Sprite BackgroundImage => field ??= Owner.Child(0).Child(0).Get<Sprite>()!;
    private Sprite FrameImage => field ??= Owner.Child(1).Get<Sprite>()!;
    private Sprite IconImage => field ??= Owner.Child(2).Get<Sprite>()!;

    public void SetBackgroundSprite(SpriteAsset? sprite)
    {
        Put(sprite, BackgroundImage, MaskImage.Owner);
        // Else the guild that held a building before would get it back without its colour.
        if (sprite is null)
            _color = Color.Clear;
    }

    public void SetFrameSprite(SpriteAsset? sprite) => Put(sprite, FrameImage, FrameImage.Owner);

    public void SetIconSprite(SpriteAsset? sprite) => Put(sprite, IconImage, IconImage.Owner);

    public void SetMaskSprite(SpriteAsset? sprite)
    {
        if (MaskImage.Asset != sprite)
            MaskImage.Asset = BackgroundImage.Mask = sprite;
    }

    public void UsePresetedBackground(int index) =>
        UsePreset(_presetedBackgrounds, index, ref _backgroundType, SetBackgroundSprite, "[WorldHUDBadge] There is no preseted backgrounds");

    public void UsePresetedFrames(int index) =>
        UsePreset(_presetedFrames, index, ref _frameType, SetFrameSprite, "[WorldHUDBadge] There is no preseted frames");

    public void UsePresetedIcons(int index) =>
        UsePreset(_presetedIcons, index, ref _iconType, SetIconSprite, "[WorldHUDBadge] There is no preseted icons");

    public void UsePresetedMasks(int index) =>
        UsePreset(_presetedMasks, index, ref _maskType, SetMaskSprite, "[WorldHUDBadge] There is no preseted masks");

    private static void Put(SpriteAsset? sprite, Sprite image, SceneObject scaled)
    {
        if (image.Asset != sprite)
            image.Asset = sprite;
        scaled.LocalScale = sprite is null ? default : Vector3.One;
    }
}
