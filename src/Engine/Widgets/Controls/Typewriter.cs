namespace Engine;

/// <summary>Writes the text of the label beside it letter by letter.</summary>
public sealed class Typewriter : Component
{
    public float CharactersPerSecond = 30;

    /// <summary>Told when the whole text can be read.</summary>
    public List<UiEventHandler> Finished = [];

    private float written;

    public bool IsWriting { get; private set; }

    /// <summary>Begins anew: after the label got another text.</summary>
    public void Restart()
    {
        written = 0;
        IsWriting = true;
        Show();
    }

    /// <summary>Shows the rest at once.</summary>
    public void Finish()
    {
        if (!IsWriting)
            return;
        IsWriting = false;
        if (Get<Label>() is { } label)
            label.VisibleCharacters = int.MaxValue;
        UiEventHandler.Raise(Finished, Owner);
    }

    protected internal override void OnEnabled() => Restart();

    protected internal override void OnUpdate()
    {
        if (!IsWriting)
            return;
        written += Clock.RealDelta * CharactersPerSecond;
        if (Get<Label>() is { } label && written < label.CharacterCount)
            Show();
        else
            Finish();
    }

    private void Show()
    {
        if (Get<Label>() is { } label)
            label.VisibleCharacters = (int)written;
    }
}
