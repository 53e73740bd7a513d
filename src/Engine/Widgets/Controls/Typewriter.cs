namespace Engine;

/// <summary>Reveals the text of the label on its object character by character.</summary>
public sealed class Typewriter : Component
{
    public float CharactersPerSecond = 30;

    /// <summary>Raised when the whole text is visible.</summary>
    public List<UiEventHandler> Finished = [];

    private float written;

    public bool IsWriting { get; private set; }

    /// <summary>Starts over; call it after the label's text has changed.</summary>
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
