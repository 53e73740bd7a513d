namespace Engine;

/// <summary>Pulls any object to a position.</summary>
public sealed class PositionSpring : Spring
{
    /// <summary>Starts one, or retargets the running one; earlier handlers are dropped.</summary>
    public static PositionSpring Begin(SceneObject sceneObject, Vector3 target, float strength) => Begin<PositionSpring>(sceneObject, target, strength);

    private protected override void Move(Vector3 by) => Owner.LocalPosition += by;
}
