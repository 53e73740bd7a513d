namespace Engine;

/// <summary>Pulls any object to a place.</summary>
public sealed class PositionSpring : Spring
{
    /// <summary>Starts one, or leads the running one elsewhere; notices of before are forgotten.</summary>
    public static PositionSpring Begin(SceneObject sceneObject, Vector3 target, float strength) => Begin<PositionSpring>(sceneObject, target, strength);

    private protected override void Move(Vector3 by) => Owner.LocalPosition += by;
}
