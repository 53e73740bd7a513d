/// <summary>Waits until the player has dragged the camera past a point.</summary>
public class GuideOverMoveCamera(GuideStepBase step) : GuideOver(step)
{
    /// <summary>Units of the ground for each pixel.</summary>
    private const float movespeed = 0.03f;

    private readonly GuideCameraGoal goal = GuideCameraGoal.Parse(step);

    public override void Init()
    {
        base.Init();
        goal.Begin();
        GuidedBattle.Tell("DisableUI");
    }

    protected override void CheckGoal(float dt)
    {
        Controller input = Controller.instance;
        GuidedBattle.Tell("MoveCamera", -input.GetDeltaX() * movespeed, input.GetDeltaY() * movespeed);
        if (!goal.IsPassed)
            return;
        ResumeEarly();
        goal.PlaceCamera();
        GuidedBattle.Tell("EnableUI");
        StepFinish();
    }
}
