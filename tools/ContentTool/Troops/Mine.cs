/*
 * Models a mine as a can with a lamp on top, on two bones. Its clips are two motions under two
 * names each, and one for its arrival.
 */
using System.Text.Json.Nodes;
using ContentTool.Models;
using Engine;

namespace ContentTool.Troops;

/// <summary>A flat can with a blinking lamp. The rules count it as a soldier, so it has a soldier's clips by name.</summary>
public sealed class Mine(Livery livery) : Figure
{
    public override float Height => 0.5f;
    public override Vector2 Footprint => new(1.6f, 1.6f);

    public override Motion[] Motions
    {
        get
        {
            // Only the lamp swells, since it is the child bone; scaling the body takes the lamp
            // along.
            Motion blinking = Motion.Cycle("idle", 0.9f, Pose.Rest, Pose.Rest.Scale("lamp", 1.6f, 1.8f, 1.6f));
            Motion bursting = Motion.Once("die01", 0.25f, (0, Pose.Rest), (0.4f, Pose.Rest.Scale("body", 1.3f, 2, 1.3f)),
                (1, Pose.Rest.Hide("body")));
            return
            [
                blinking, blinking with { Name = "standby" }, bursting, bursting with { Name = "die02" },
                Motion.Once("born", 0.5f, (0, Pose.Rest.Move("body", 0, -0.5f, 0)), (1, Pose.Rest)),
            ];
        }
    }

    public override Rig Build() => new Rig()
        .Bone("body", null, default, s => s
            .Column(Paint.DarkSteel, default, 0.58f, 0.16f, 10, 0.52f).Column(livery.Main, new(0, 0.16f, 0), 0.44f, 0.12f, 10, 0.32f))
        .Bone("lamp", "body", new(0, 0.28f, 0), static s => s.Dome(Paint.LitGlass * 1.4f, new(0, 0.28f, 0), 0.12f, 6, 2));

    /// <summary>
    /// Short, as the body is already hidden when the clip ends.
    /// </summary>
    public override void Describe(JsonObject unit) => unit["DeadFadeTime"] = 0.2f;
}
