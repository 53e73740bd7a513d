/*
 * Shapes a factory hall with a toothed roof, two chimneys at its side and a tank in front. Tooth
 * and Tank draw around their own origins, and Build places them with At. The hall ends at height
 * 3, where the teeth begin. The smoke effect sits at the top of the front chimney, so it must
 * follow that chimney's place and height.
 */
using ContentTool.Models;
using Engine;

namespace ContentTool.City.Buildings;

/// <summary>A brick factory with a saw-tooth roof; a new tank stands before its gate.</summary>
public sealed class TankWorks : Building
{
    public override Vector2 Plot => new(11, 9.5f);

    public override IEnumerable<(string Template, Vector3 At)> Effects => [("maincity/smoke", new(4.5f, 6.4f, 0.3f))];

    public override void Build(Sculptor s)
    {
        s.Box(Paint.DarkStone, new(-0.8f, 0, 1.3f), new(8.8f, 0.4f, 6.2f)).Box(Paint.Brick, new(-0.8f, 0.4f, 1.3f), new(8.6f, 2.6f, 6));
        // Each tooth is 2.15 wide, the same as the step, so the four join without gaps and span
        // -5.09 to 3.51 over a hall from -5.1 to 3.5.
        for (int i = 0; i < 4; i++)
            s.At(new(-4.02f + i * 2.15f, 3, 1.3f), 0, Tooth);
        var left = new Vector3(-5.1f, 0, -1.7f);
        s.Row(Paint.DarkSteel, left, new(3.5f, 0, -1.7f), 2, new(2.5f, 2.1f), 0.05f);
        // The same ends and count as the gates below centre each lintel over its gate.
        s.Row(Paint.Orange, left, new(3.5f, 0, -1.7f), 2, new(2.9f, 0.22f), 2.2f);
        s.Row(Paint.Glass, new(3.5f, 0, -1.7f), new(3.5f, 0, 4.3f), 4, new(0.9f, 0.9f), 1.4f);
        foreach (float z in (ReadOnlySpan<float>)[0.3f, 2.6f])
        {
            s.Column(Paint.Brick, new(4.5f, 0, z), 0.62f, 6.4f, 10, 0.42f, Paint.Iron);
            s.Column(Paint.White, new(4.5f, 5.2f, z), 0.5f, 0.45f, 10, 0.48f);
        }
        s.At(new(1.4f, 0, -3.5f), 205, Tank).Box(Paint.Wood, new(-3.9f, 0, -3.2f), new(1, 0.7f, 0.8f))
            .Box(Paint.Wood * 1.1f, new(-4, 0.7f, -3.1f), new(0.7f, 0.5f, 0.6f));
    }

    /// <summary>Steep glass to the left, a slope to the right.</summary>
    private static void Tooth(Sculptor s) => s.Extrude(Paint.GreyRoof, Paint.Brick * 0.9f, default, 6, new(-1.07f, 0), new(-1.07f, 1.25f), new(1.08f, 0))
        .Row(Paint.LitGlass, new(-1.07f, 0, 3), new(-1.07f, 0, -3), 5, new(0.9f, 0.75f), 0.25f);

    /// <summary>
    /// The tank points along positive x. Its tracks reach up to 0.62 and overlap the hull, which
    /// starts at 0.42, and the gun starts inside the turret.
    /// </summary>
    private static void Tank(Sculptor s)
    {
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            s.Extrude(Paint.Iron, Paint.Iron, new(0, 0, side * 0.62f), 0.4f, new(-1.2f, 0.1f), new(-1.35f, 0.4f), new(-1, 0.62f), new(1, 0.62f), new(1.35f, 0.4f), new(1.2f, 0.1f));
        s.Box(Paint.Olive, new(0, 0.42f, 0), new(2.3f, 0.5f, 1.1f), 0.1f).Column(Paint.Olive * 1.08f, new(-0.1f, 0.92f, 0), 0.58f, 0.4f, 8, 0.46f);
        s.Beam(Paint.DarkOlive, new(0.3f, 1.12f, 0), new(1.9f, 1.2f, 0), 0.16f);
    }
}
