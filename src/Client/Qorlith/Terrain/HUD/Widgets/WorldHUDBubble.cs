namespace Qorlith;

/// <summary>Shows one of its presets on its first child.</summary>
public class WorldHUDBubble : WorldHUDWidget
{
    [Serialized] private SpriteAsset?[] _presetedSprites = [];

    private int currentType = -1;

    /// <summary>The preset; a number without one hides the bubble.</summary>
    public override int type
    {
        set
        {
            if (value == currentType)
                return;
            currentType = value;
            Owner.Active = value >= 0 && value < _presetedSprites.Length;
            if (Owner.Active)
                Owner.Child(0).Get<Sprite>()!.Asset = _presetedSprites[value];
        }
    }
}
