namespace Qorlith;

/// <summary>A health bar, whose first child is the fill. It shows only between empty and full.</summary>
public class WorldHUDBar : WorldHUDWidget
{
    private const float Length = 100, Thickness = 8;

    private float currentPercentage = -1;

    /// <summary>From 0 to 1; negative when there is no value.</summary>
    public override float percentage
    {
        set
        {
            if (value == currentPercentage)
                return;
            currentPercentage = value;
            Owner.Active = value is >= 0 and < 1;
            if (!Owner.Active)
                return;
            Widget fill = Owner.Child(0).Get<Widget>()!;
            fill.Width = value * Length + Thickness;
            fill.Height = Thickness;
        }
    }
}
