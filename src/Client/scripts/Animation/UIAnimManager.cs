/// <summary>Lets numbers roll up and bars fill, in real time.</summary>
public class UIAnimManager
{
    public static UIAnimManager instance => field ??= new UIAnimManager();

    /// <summary>Rolls a plain number up in one second.</summary>
    public UILabelAnimController? IncreaseUILabelTextAnim(Label? label, long from, long to) => AddUILabelTextAnim(label, from, to, 1, "", "");

    /// <summary>Takes the place of a roll-up that is running on the label.</summary>
    /// <returns>Null when the label is gone, or shows the number at once because it doesn't change.</returns>
    public UILabelAnimController? AddUILabelTextAnim(Label? label, long from, long to, float time, string? prefix, string? suffix)
    {
        if (label == null)
            return null;
        UILabelAnimController? controller = label.Get<UILabelAnimController>();
        if (from == to)
        {
            controller?.DestroyNow();
            label.Text = UILabelAnimController.Format(prefix, from, suffix);
            return null;
        }
        controller ??= label.Add<UILabelAnimController>();
        controller.Initialize(label, from, to, time, prefix, suffix);
        return controller;
    }

    /// <summary>A roll-up that is running on the bar only takes the new target.</summary>
    /// <returns>Null when the bar is gone, or there is neither a change nor a delay.</returns>
    public UIPBAnimController? AddUIProgressBarAnim(ProgressBar? bar, float from, float to, float time, float delay)
    {
        if (bar == null)
            return null;
        if (from == to && delay == 0)
        {
            bar.Value = from;
            return null;
        }
        UIPBAnimController controller = bar.Get<UIPBAnimController>() ?? bar.Add<UIPBAnimController>();
        controller.Initialize(bar, from, to, time, delay);
        return controller;
    }
}
