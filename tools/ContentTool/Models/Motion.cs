using Engine;

namespace ContentTool.Models;

/// <summary>A clip as a series of poses, each at a fraction of its length.</summary>
public sealed record Motion(string Name, float Seconds, ClipWrap Wrap, params (float At, Pose Pose)[] Keys)
{
    /// <summary>Loops through the poses at even intervals.</summary>
    public static Motion Cycle(string name, float seconds, params Pose[] poses) =>
        new(name, seconds, ClipWrap.Loop, [.. poses.Append(poses[0]).Select((pose, i) => (i / (float)poses.Length, pose))]);

    public static Motion Once(string name, float seconds, params (float At, Pose Pose)[] keys) => new(name, seconds, ClipWrap.Once, keys);

    /// <summary>Stays in its last pose, and counts as playing.</summary>
    public static Motion Held(string name, float seconds, params (float At, Pose Pose)[] keys) => new(name, seconds, ClipWrap.Hold, keys);
}
