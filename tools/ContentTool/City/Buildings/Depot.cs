/*
 * Models a warehouse at the back and, in the yard before it, stacks of containers and a pile of
 * crates. Build holds the layout; Container makes one box that can be placed, turned and coloured.
 */
using ContentTool.Models;
using Engine;

namespace ContentTool.City.Buildings;

/// <summary>A warehouse with a yard full of crates and containers.</summary>
public sealed class Depot : Building
{
    private static readonly Paint[] colors = [Paint.Red, Paint.Blue, Paint.Orange, Paint.TealRoof, Paint.Steel];

    public override Vector2 Plot => new(10, 9);

    public override void Build(Sculptor s)
    {
        s.Box(Paint.Stone, new(0, 0, 2.2f), new(8.8f, 0.5f, 4)).Box(Paint.Steel, new(0, 0.5f, 2.2f), new(8.6f, 2, 3.8f));
        s.Gable(Paint.BlueRoof, Paint.Steel, new(0, 2.5f, 2.2f), new(9, 1.5f, 4.5f));
        s.Row(Paint.Orange, new(-4.3f, 0, 0.3f), new(4.3f, 0, 0.3f), 3, new(1.9f, 1.7f), 0.35f).Box(Paint.DarkSteel, new(0, 2.1f, 0), new(8.6f, 0.14f, 1.1f));
        (float X, float Z, int Count, int Turn)[] stacks = [(-3.5f, -1.7f, 2, 0), (-3.4f, -3.1f, 1, 0), (-0.6f, -2.6f, 3, 90), (1.1f, -2.6f, 2, 90)];
        // Counts on across the stacks, so containers on top of each other differ in colour. The
        // eight take the five colours in order and begin again with red at the sixth.
        int next = 0;
        foreach ((float x, float z, int count, int turn) in stacks)
        {
            for (int i = 0; i < count; i++)
                Container(s, new(x, i * 1.05f, z), turn, colors[next++ % colors.Length]);
        }
        // Four crates form a square and two lie on its front row: i / 4 is the layer, i % 2 the
        // column, i % 4 / 2 the row. Crate 5 is thus in layer 1, column 1, row 0.
        for (int i = 0; i < 6; i++)
            s.Box(Paint.Wood * (0.94f + i % 3 * 0.08f), new(3 + i % 2 * 0.95f, i / 4 * 0.8f, -1.5f - i % 4 / 2 * 0.95f), new(0.8f, 0.8f, 0.8f));
    }

    private static void Container(Sculptor s, Vector3 at, int turn, Paint color) => s.At(at, turn, s =>
    {
        // Darker ribs on the long front, and below two wide panels as doors on the +x end only.
        // The other sides stay plain, so a turn decides what is seen.
        s.Box(color, default, new(2.7f, 1, 1.15f)).Row(color * 0.78f, new(-1.35f, 0, -0.575f), new(1.35f, 0, -0.575f), 7, new(0.14f, 0.8f), 0.1f);
        s.Row(color * 0.78f, new(1.35f, 0, -0.575f), new(1.35f, 0, 0.575f), 2, new(0.42f, 0.8f), 0.1f);
    });
}
