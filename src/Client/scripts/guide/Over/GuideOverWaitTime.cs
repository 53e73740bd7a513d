/*
 * Adds up the frame times that CheckGoal receives until they reach the seconds the constructor has
 * parsed, with Init setting the sum back to zero.
 */
using System.Globalization;

/// <summary>Waits for the seconds that its row gives.</summary>
public class GuideOverWaitTime : GuideOver
{
    private readonly float waitTime;
    private float passTime;

    public GuideOverWaitTime(GuideStepBase step) : base(step)
    {
        if (!float.TryParse(Data._guide_resparam, NumberStyles.Float, CultureInfo.InvariantCulture, out waitTime))
            throw step.Invalid($"needs seconds, not \"{Data._guide_resparam}\"");
    }

    public override void Init()
    {
        base.Init();
        passTime = 0;
    }

    protected override void CheckGoal(float dt)
    {
        // Tested before adding: 1 second in ticks of 0.5 finishes on the third call.
        if (passTime < waitTime)
        {
            passTime += dt;
            return;
        }
        StepFinish();
        ResumeEarly();
    }
}
