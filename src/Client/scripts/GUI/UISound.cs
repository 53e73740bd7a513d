/// <summary>Plays a sound when its object is shown, hidden or clicked.</summary>
public class UISound : Control
{
    // Empty plays nothing.
    public string EnterSound = "";
    public string ExitSound = "";

    /// <summary>A click's sound for each <see cref="State"/>.</summary>
    public string[]? ClickSfxNames;

    public int State;

    protected override void OnEnabled() => PlayAppearance(EnterSound);

    protected override void OnDisabled() => PlayAppearance(ExitSound);

    protected override void OnClick()
    {
        if (ClickSfxNames is not null && State >= 0 && State < ClickSfxNames.Length)
            Play(ClickSfxNames[State]);
    }

    private static void Play(string name)
    {
        if (AudioManager.instance != null)
            AudioManager.instance.PlayUISfx(name, 1, false);
    }

    private void PlayAppearance(string name)
    {
        if (string.IsNullOrEmpty(name))
            return;
        if (AudioManager.instance is { IsDestroyed: false, enableLog: true })
            Log.Info($"======================={name}==========={Name}");
        Play(name);
    }
}
