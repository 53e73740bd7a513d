/// <summary>
/// Has the battle's screen move the camera to a point; for the parameter "0", to the group's target. It leaves the screen
/// disabled, so another step must follow it.
/// </summary>
public class GuideOverAutoMoveCamera(GuideStepBase step) : GuideOver(step)
{
    private const float TimeLimit = 3;
    private const float NearEnough = 0.1f;

    private readonly GuideCameraGoal goal = step.Data._guide_resparam == "0" ? TargetOfGroup(step) : GuideCameraGoal.Parse(step);
    private float timeLeft;

    public override void Init()
    {
        base.Init();
        timeLeft = TimeLimit;
        goal.Begin();
        GuidedBattle.Tell("SetEnableCameraDrag", false);
        GuidedBattle.Tell("SetEnableCameraPinch", false);
        GuidedBattle.Tell("SetCameraFollowPosition", goal.Position);
    }

    public override void Finished()
    {
        if (!guiStep.Pauses)
            return;
        GuidedBattle.Tell("SetEnableCameraDrag", true);
        GuidedBattle.Tell("EnableCameraFollowFireLine", true);
        GuidedBattle.Tell("SetEnableCameraPinch", true);
    }

    protected override void CheckGoal(float dt)
    {
        timeLeft -= dt;
        if (goal.Distance >= NearEnough && !goal.IsPassed && timeLeft > 0)
            return;
        goal.PlaceCamera();
        StepFinish();
        ResumeEarly();
    }

    private static GuideCameraGoal TargetOfGroup(GuideStepBase step) => step.mGroup.mParams switch
    {
        Vector3 position => new GuideCameraGoal(position.X, null),
        // A script's vector, which had no declared type to be converted to.
        ScriptTable table when table["x"] is double x => new GuideCameraGoal((float)x, null),
        _ => throw step.Invalid("moves the camera to the guide's target, but the guide was started without a position"),
    };
}
