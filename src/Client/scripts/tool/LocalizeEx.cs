/// <summary>Fills the label on its object with the player's text for a key, once.</summary>
public class LocalizeEx : Component
{
    public string key = "";

    private bool mLocalized;

    /// <summary>An empty string changes nothing. The label of an input field shows it while nothing has been typed.</summary>
    public string value
    {
        set
        {
            if (string.IsNullOrEmpty(value) || Get<Label>() is not { } label)
                return;
            if (Owner.GetInParents<InputField>() is { } input && input.Label == label)
                input.DefaultText = value;
            else
                label.Text = value;
        }
    }

    protected override void OnEnabled()
    {
        if (!mLocalized)
            Localize();
    }

    /// <summary>The object's creator may have set the key only after activating it.</summary>
    protected override void OnStart() => Localize();

    private void Localize()
    {
        value = TextManager.Instance.GetText(key);
        mLocalized = true;
    }
}
