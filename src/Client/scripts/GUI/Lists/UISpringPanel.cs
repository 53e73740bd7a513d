/// <summary>Lets scripts move the scroll view beside it. Moves during a running spring add up.</summary>
public class UISpringPanel : Component
{
    private const float SpringStrength = 30;

    /// <summary>Scripts keep a callback here and call it themselves.</summary>
    public UpdateContent? OnUpdateContent;

    public delegate void UpdateContent();

    public void SetSpringPanelMove(Vector3 move)
    {
        if (AddToRunningSpring(move))
            return;
        Vector3 target = Owner.LocalPosition + move;
        PanelSpring.Begin(Owner, new(Maths.Round(target.X), Maths.Round(target.Y), target.Z), SpringStrength);
    }

    /// <summary>Shifts the clip region and nothing else.</summary>
    public void SetPringPanelMoveRelative(Vector3 move)
    {
        if (!AddToRunningSpring(move))
            Get<Panel>()?.ClipOffset -= new Vector2(move.X, move.Y);
    }

    private bool AddToRunningSpring(Vector3 move)
    {
        if (Get<PanelSpring>() is not { IsRunning: true } spring)
            return false;
        spring.Target += move;
        return true;
    }
}
