namespace Qorlith;

/// <summary>The root of a label on the map: its widgets, in the order in which its kind is filled.</summary>
public class WorldHUD : Component
{
    [Serialized] private WorldHUDType _type = WorldHUDType.BASE;
    [Serialized] private WorldHUDWidget[] _widgets = [];

    /// <summary>What <see cref="WorldHUDCache"/> finds it by.</summary>
    public int id { get; set; }

    public WorldHUDType type => _type;

    public WorldHUDTimer? timer => Get<WorldHUDTimer>();

    public WorldHUDWidget this[int i] => _widgets[i];

    public void Show() => Owner.LocalScale = Vector3.One;

    /// <summary>It stays active, so its panel needn't sort its widgets again.</summary>
    public void Hide() => Owner.LocalScale = default;
}
