namespace Engine;

/// <summary>Pulls the widgets of a panel to a place, while what can be seen of it stays where it is.</summary>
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
