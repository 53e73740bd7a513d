using ContentTool.Models;
using Engine;

namespace ContentTool.Map.Objects;

/// <summary>How a part of a map model moves during one loop of a clip. Both functions take the normalised time.</summary>
/// <param name="Turn">In degrees.</param>
public sealed record Swing(Func<float, Vector3>? Turn = null, Func<float, Vector3>? Shift = null)
{
    public static readonly Swing None = new();

    public static Swing Spin(Vector3 axis, int turns) => new(t => axis * (360 * turns * t));

    /// <param name="phase">A fraction of one sway, which keeps neighbours out of step.</param>
    public static Swing Sway(Vector3 degrees, int times, float phase = 0) => new(t => degrees * Wave(t, times, phase));

    public Swing Bobbing(float height, int times, float phase = 0) => this with { Shift = t => Vector3.Up * (height * Wave(t, times, phase)) };

    public Pose Apply(Pose pose, string bone, float t)
    {
        if (Turn?.Invoke(t) is { } turn)
            pose = pose.Rotate(bone, turn.X, turn.Y, turn.Z);
        return Shift?.Invoke(t) is { } shift ? pose.Move(bone, shift.X, shift.Y, shift.Z) : pose;
    }

    private static float Wave(float t, int times, float phase) => MathF.Sin((t * times + phase) * MathF.Tau);
}
