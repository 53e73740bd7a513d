namespace Qorlith;

/// <summary>Fills the label beside it, on the map, with the player's text for a key.</summary>
public class UiTextLocalization : Component
{
    public string key = "";

    public string value
    {
        set => Get<Label>()?.Text = value;
    }

    public void OnLocalize()
    {
        if (!string.IsNullOrEmpty(key))
            value = TextManager.Instance.GetText(key);
    }

    protected override void OnStart() => OnLocalize();
}
