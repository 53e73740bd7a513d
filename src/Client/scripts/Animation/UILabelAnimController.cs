/// <summary>Counts a label's number from one value to another, then removes itself.</summary>
public class UILabelAnimController : Component
{
    private bool bFinish;
    private Label? mLabel;
    private long mFromNum, mToNum;
    private float fAnimTime, fStepTime;
    private string? mPrefix, mSuffix;

    public void Initialize(Label label, long from, long to, float time, string? prefix, string? suffix)
    {
        (mLabel, mFromNum, mToNum, mPrefix, mSuffix) = (label, from, to, prefix, suffix);
        (fAnimTime, fStepTime, bFinish) = (time, 0, false);
        Show(from);
    }

    internal static string Format(string? prefix, long number, string? suffix) => FormattableString.Invariant($"{prefix}{number}{suffix}");

    protected override void OnUpdate()
    {
        if (bFinish)
        {
            Destroy();
            return;
        }
        fStepTime += GameTime.realDeltaTime;
        bFinish = fStepTime > fAnimTime || fAnimTime <= 0;
        Show(bFinish ? mToNum : (long)Maths.Lerp(mFromNum, mToNum, fStepTime / fAnimTime));
    }

    private void Show(long number)
    {
        if (mLabel != null)
            mLabel.Text = Format(mPrefix, number, mSuffix);
    }
}
