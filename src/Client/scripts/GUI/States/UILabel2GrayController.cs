/// <summary>Greys the label beside it out, by its gradient.</summary>
public class UILabel2GrayController : Component
{
    private static readonly Color gray = new(0.5f, 0.5f, 0.5f);

    private (Color Top, Color Bottom) ownGradient;

    public Label? Label
    {
        get
        {
            // The gradient is copied when the label is first found, before any grey is written, so
            // that ungreying can put it back. A gradient that other code sets later isn't
            // remembered.
            if (field is null && (field = Get<Label>()) is { } found)
                ownGradient = (found.GradientTop, found.GradientBottom);
            return field;
        }
    }

    public bool IsGray
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (Label is { } label)
                (label.GradientTop, label.GradientBottom) = value ? (gray, gray) : ownGradient;
        }
    }
}
