/*
 * Builds a pump and three tanks: Build shapes the frame, the well, the tanks and their pipes, and
 * MovingParts gives the beam that rocks on the frame. The pivot at (-2.2, 3, -1) is the point
 * where the frame's four legs meet, so both must change together.
 */
using ContentTool.Models;
using Engine;

namespace ContentTool.City.Buildings;

/// <summary>A pump that nods all day, and the tanks that it fills.</summary>
public sealed class OilField : Building
{
    public override Vector2 Plot => new(9.5f, 8);

    /// <summary>
    /// The beam tilts by 15 degrees either way and comes back. Its head is 2.1 left of the pivot,
    /// at x -4.3, right above the rod of the well.
    /// </summary>
    public override IEnumerable<MovingPart> MovingParts =>
    [
        new("pump", new(-2.2f, 3, -1), new(0, 0, -15), new(0, 0, 15), 1.7f, ComesBack: true, static s =>
            s.Beam(Paint.Orange, new(-2, 0, 0), new(1.9f, 0, 0), 0.34f)
                .Extrude(Paint.Orange, Paint.Orange, new(-2.1f, -0.8f, 0), 0.45f, new(-0.35f, 0.3f), new(-0.5f, 0.8f), new(-0.35f, 1.3f), new(0.2f, 1.1f), new(0.2f, 0.5f))
                .Box(Paint.Iron, new(1.8f, -0.55f, 0), new(0.8f, 0.9f, 0.7f))),
    ];

    public override void Build(Sculptor s)
    {
        s.Box(Paint.Stone, new(-2.2f, 0, -1), new(5, 0.25f, 1.9f));
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            s.Beam(Paint.Steel, new(-3, 0.2f, -1 + side * 0.7f), new(-2.2f, 3, -1), 0.2f).Beam(Paint.Steel, new(-1.4f, 0.2f, -1 + side * 0.7f), new(-2.2f, 3, -1), 0.2f);
        s.Column(Paint.Iron, new(-4.3f, 0.2f, -1), 0.28f, 0.9f, 8).Beam(Paint.Iron, new(-4.3f, 1, -1), new(-4.3f, 2.7f, -1), 0.07f);
        Tank(s, new(2.3f, 0, 1.7f), 1.7f, 2.5f, Paint.White);
        Tank(s, new(-1.2f, 0, 2.3f), 1.3f, 1.9f, Paint.White);
        Tank(s, new(3, 0, -2), 1.2f, 1.6f, Paint.Rust);
        s.Beam(Paint.Gold, new(-0.1f, 0.35f, -1), new(1.9f, 0.35f, -1), 0.2f).Beam(Paint.Gold, new(1.2f, 0.35f, -1), new(1.2f, 0.35f, 1), 0.2f);
    }

    private static void Tank(Sculptor s, Vector3 at, float radius, float height, Paint color)
    {
        s.Column(color, at, radius, height, 14).Dome(Paint.Steel, at + new Vector3(0, height, 0), radius * 1.02f, 14, 2, 0.4f);
        // The coloured band is 2 percent wider than the tank, so it stands out from the wall
        // instead of merging with it.
        s.Column(Paint.TealRoof, at + new Vector3(0, height * 0.62f, 0), radius * 1.02f, height * 0.16f, 14);
        // The pole stands 1.04 radii from the centre, just clear of the wall at any tank size.
        s.Beam(Paint.Iron, at + new Vector3(radius * 0.72f, 0, -radius * 0.75f), at + new Vector3(radius * 0.72f, height + 0.3f, -radius * 0.75f), 0.1f);
    }
}
