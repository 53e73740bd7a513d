using System.Globalization;

/// <summary>Passes presses on to an object whose name holds what the start part has found, such as "army{0}".</summary>
public class GuideOverPressWithOneParam(GuideStepBase step) : GuideOverPress(step)
{
    protected override string TargetName
    {
        get
        {
            string? value = guiStep.mStepOverParams.FirstOrDefault();
            return string.Format(CultureInfo.InvariantCulture, Data._guide_resparam ?? "", value, value);
        }
    }

    protected override bool CancelsPressState => false;
}
