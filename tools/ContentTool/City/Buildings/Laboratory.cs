/*
 * Joins a round observatory at (-1, 0.8) to a low annexe on its right. The drum's layers are
 * stacked by hand: stone to 0.4, wall to 2.8, roof ring to 3.15, where the dome begins. Telescope
 * and round windows repeat the drum's centre, so all must move together.
 */
using ContentTool.Models;
using Engine;

namespace ContentTool.City.Buildings;

/// <summary>A white house of science with a great telescope under its dome.</summary>
public sealed class Laboratory : Building
{
    public override Vector2 Plot => new(9.5f, 8.5f);

    public override void Build(Sculptor s)
    {
        s.Column(Paint.Stone, new(-1, 0, 0.8f), 3.4f, 0.4f, 14).Column(Paint.White, new(-1, 0.4f, 0.8f), 3, 2.4f, 14)
            .Column(Paint.TealRoof, new(-1, 2.8f, 0.8f), 3.25f, 0.35f, 14);
        s.Dome(Paint.Steel, new(-1, 3.15f, 0.8f), 2.8f, 14, 5, 2.5f);
        // The outer At aims the telescope, and the inner one moves it 1.6 out along that aim and
        // lays the upright column onto it.
        s.At(new(-1, 3.9f, 0.8f), new Vector3(38, 200, 0), 1, static s => s.At(new(0, 0, 1.6f), new Vector3(90, 0, 0), 1, static s =>
            s.Column(Paint.DarkSteel, default, 0.5f, 2.2f, 10).Column(Paint.Gold, new(0, 2.2f, 0), 0.58f, 0.2f, 10, null, Paint.Glass)));
        // Nine windows, from -88 to 88 degrees in steps of 22, go round half of the drum, just
        // inside its radius of 3.
        for (int i = 0; i < 9; i++)
            s.At(new(-1, 0, 0.8f), i * 22 - 88, static s => s.Row(Paint.Glass, new(-0.5f, 0, -2.98f), new(0.5f, 0, -2.98f), 1, new(0.55f, 1.2f), 1));
        s.Box(Paint.White, new(2.9f, 0, 0.4f), new(3, 2.2f, 4.4f)).Box(Paint.TealRoof, new(2.9f, 2.2f, 0.4f), new(3.3f, 0.3f, 4.7f));
        s.Row(Paint.Glass, new(1.4f, 0, -1.8f), new(4.4f, 0, -1.8f), 1, new(2.3f, 1), 0.8f)
            .Row(Paint.Glass, new(4.4f, 0, -1.8f), new(4.4f, 0, 2.6f), 3, new(0.9f, 1), 0.8f);
        s.Dome(Paint.Glass * 1.25f, new(2.9f, 2.5f, 0.9f), 0.95f, 8, 3).Beam(Paint.Steel, new(3.9f, 2.5f, -1), new(3.9f, 5, -1), 0.1f)
            .Dome(Paint.Red, new(3.9f, 5, -1), 0.16f, 6, 2);
        s.Box(Paint.Stone, new(-1, 0, -2.9f), new(1.8f, 0.2f, 1.2f)).Row(Paint.DarkWood, new(-1.8f, 0, -2.23f), new(-0.2f, 0, -2.23f), 1, new(0.9f, 1.5f), 0.35f);
    }
}
