namespace Engine;

/// <summary>Pulls the widgets of a panel to a position, while its visible region stays where it is.</summary>
public sealed class PanelSpring : Spring
{
    /// <inheritdoc cref="PositionSpring.Begin"/>
    public static PanelSpring Begin(SceneObject sceneObject, Vector3 target, float strength) => Begin<PanelSpring>(sceneObject, target, strength);

    private protected override void Move(Vector3 by)
    {
        if (Get<ScrollView>() is { } view)
            view.MoveBy(by);
        else
            Get<Panel>()?.Scroll(by);
    }
}
