/*
 * Models a canopy of ten gores with a cord each, all on one bone whose pivot is where the cords
 * meet. The clips therefore swing, fold and sink the whole about that point.
 */
using ContentTool.Models;
using Engine;

namespace ContentTool.Troops;

/// <summary>Hangs on a soldier's shoulders while he comes down, and sinks behind him when he lands.</summary>
public sealed class Parachute : Figure
{
    private const int Gores = 10;

    public override float Height => 4.4f;
    public override Vector2 Footprint => new(3, 3);

    public override Motion[] Motions =>
    [
        Motion.Cycle("landing01", 1.6f, Pose.Rest.Rotate("canopy", -9, 0, 6), Pose.Rest.Rotate("canopy", -3, 14, -6)
            .Scale("canopy", 1.05f, 0.97f, 1.05f)),
        Motion.Held("landing02", 0.6f,
            (0, Pose.Rest), (0.6f, Pose.Rest.Rotate("canopy", -60).Scale("canopy", 0.8f, 0.7f, 0.45f)),
            (1, Pose.Rest.Rotate("canopy", -90).Move("canopy", 0, -1.2f, 0).Scale("canopy", 0.3f, 0.4f, 0.05f))),
    ];

    public override Rig Build() => new Rig().Bone("canopy", null, new(0, 1.2f, 0), static s =>
    {
        for (int i = 0; i < Gores; i++)
            s.At(default, i * 360f / Gores, s => Gore(s, i % 2 == 0 ? Paint.White : Paint.Orange));
    });

    private static void Gore(Sculptor s, Paint color)
    {
        ReadOnlySpan<Vector2> outline = [new(1.5f, 3.4f), new(1.25f, 3.95f), new(0.7f, 4.3f), new(0.02f, 4.4f)];
        // A gore spans 36 degrees, and tan(18) is about 0.325: at radius 1.5 its edge lies 0.49 to
        // either side, just where the next gore's edge begins. The rim and the rings above it thus
        // close without gaps.
        float half = MathF.Tan(MathF.PI / Gores);
        for (int i = 1; i < outline.Length; i++)
        {
            Vector3[] corners = [Corner(outline[i - 1], half), Corner(outline[i], half), Corner(outline[i], -half),
                Corner(outline[i - 1], -half)];
            // The same corners in reverse order make the inner side, in a darker shade.
            s.Face(color, corners).Face(color * 0.8f, [.. corners.Reverse()]);
        }
        s.Beam(Paint.PlasterShade, new(0, 1.2f, 0.15f), Corner(outline[0], half), 0.025f);

        static Vector3 Corner(Vector2 ring, float side) => new(ring.X * side, ring.Y, ring.X);
    }
}
