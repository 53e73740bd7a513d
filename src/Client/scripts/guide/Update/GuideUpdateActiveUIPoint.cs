/// <summary>Moves the whole guide menu over a unit, so that the display's arrow points at it.</summary>
public class GuideUpdateActiveUIPoint(GuideStepBase step) : GuideUpdate(step)
{
    private const float hudPosHeight = 4;

    public override void Init()
    {
        if (guiStep.GuideUi != null && GuidedBattle.FindTarget(Subject) is { } unit && Camera.Main is { } camera)
            UiCamera.PlaceOver(guiStep.GuideUi, unit.Owner.Position + Vector3.Up * hudPosHeight, camera);
    }

    public override void Finish()
    {
        if (guiStep.GuideUi != null)
            guiStep.GuideUi.LocalPosition = default;
    }
}
