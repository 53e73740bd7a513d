namespace Qorlith;

/// <summary>A part of a label on the map. Each kind takes the values that it can show and ignores the others.</summary>
public class WorldHUDWidget : Component
{
    /// <summary>Its x scales <see cref="width"/>: above 1, neighbours keep a distance.</summary>
    public Vector3 defaultSize = Vector3.One;

    public virtual string text { get => ""; set { } }
    public virtual SpriteAsset? background { get => null; set { } }
    public virtual int backgroundType { get => -1; set { } }
    public virtual Color color { get => Color.Clear; set { } }
    public virtual SpriteAsset? frame { get => null; set { } }
    public virtual int frameType { get => -1; set { } }
    public virtual SpriteAsset? icon { get => null; set { } }
    public virtual int iconType { get => -1; set { } }
    public virtual SpriteAsset? mask { get => null; set { } }
    public virtual int maskType { get => -1; set { } }
    public virtual int type { get => 0; set { } }
    public virtual float percentage { get => 0; set { } }
    public virtual float width => 0;
    public virtual Action<long, uint, WorldHUDLabel>? updateFunction { set { } }
    public virtual uint time { get => 0; set { } }
    public virtual Material? material { set { } }

    public Vector3 localPosition
    {
        get => Owner.LocalPosition;
        set => Owner.LocalPosition = value;
    }

    public Vector3 localScale
    {
        get => Owner.LocalScale;
        set => Owner.LocalScale = value;
    }

    public Vector3 forward
    {
        get => Owner.Forward;
        set => Owner.Forward = value;
    }

    public virtual void EnableAnimation()
    {
    }

    public virtual void DisableAnimation()
    {
    }

    public void Show() => Owner.Active = true;

    public void Hide() => Owner.Active = false;

    /// <summary>Applies a preset, unless the index is negative or the one in use.</summary>
    /// <param name="warning">Logged when the template has no presets.</param>
    private protected static void UsePreset<T>(T[] presets, int index, ref int inUse, Action<T> apply, string warning)
    {
        if (presets.Length == 0)
        {
            Log.Warning(warning);
            return;
        }
        if (index < 0 || index == inUse)
            return;
        apply(presets[index]);
        inUse = index;
    }
}
