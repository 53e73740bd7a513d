namespace Engine;

/// <summary>Pulls any object to a place.</summary>
public sealed class PositionSpring : Spring
{
    /// <summary>Starts one, or leads the running one elsewhere; notices of before are forgotten.</summary>
    public static PositionSpring Begin(SceneObject thing, Vector3 target, float strength) => Begin<PositionSpring>(thing, target, strength);

    private protected override void Move(Vector3 by) => Owner.LocalPosition += by;
}
