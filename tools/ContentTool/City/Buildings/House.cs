/*
 * Derives a small house from its number alone, so the same number gives the same house. Remainders
 * by 3, 4 and 5 pick width, roof, walls, height and lit windows, and the looks repeat after 60
 * numbers. The number must not be negative, since it leads to array indices.
 */
using ContentTool.Models;
using Engine;

namespace ContentTool.City.Buildings;

/// <summary>Where people live. A number makes each a little different.</summary>
public sealed class House(int number) : Building
{
    private static readonly Paint[] roofs = [Paint.RedRoof, Paint.OrangeRoof, Paint.TealRoof, Paint.RedRoof * 0.92f];
    private static readonly Paint[] walls = [Paint.Plaster, Paint.White, Paint.PlasterShade, Paint.Plaster];

    public override Vector2 Plot => new(3.6f, 3.4f);

    public override bool IsTapped => false;

    public override void Build(Sculptor s)
    {
        // Number 7 gives roof 3 and wall 2, a width of 2.9, a height of 1.6 and a gable.
        Paint roof = roofs[number % 4], wall = walls[number / 3 % 4];
        float width = 2.6f + number % 3 * 0.3f, height = number % 5 < 2 ? 2.6f : 1.6f;
        s.Box(Paint.Stone, default, new(width + 0.15f, 0.3f, 2.45f)).Box(wall, new(0, 0.3f, 0), new(width, height, 2.3f));
        Vector3 left = new(-width / 2, 0.3f, -1.15f), right = new(width / 2, 0.3f, -1.15f);
        // Windows are measured down from the eaves, so they stay 0.45 below them at either height.
        s.Row(Paint.DarkWood, left, right, 1, new(0.5f, 0.9f), 0).Row(number % 4 == 1 ? Paint.LitGlass : Paint.Glass, left, right, 2, new(0.42f, 0.5f), height - 0.95f);
        s.Row(Paint.Glass, right, new(width / 2, 0.3f, 1.15f), 2, new(0.42f, 0.5f), height - 0.95f)
            .Row(Paint.Glass, new(-width / 2, 0.3f, 1.15f), left, 2, new(0.42f, 0.5f), height - 0.95f);
        var top = new Vector3(0, 0.3f + height, 0);
        // These are also the narrowest houses, 2.6 wide.
        if (number % 3 == 0)
            s.Hip(roof, top, new(width + 0.5f, 1.3f, 2.8f), 0.8f);
        else
            s.Gable(roof, wall, top, new(width + 0.45f, 1.4f, 2.85f));
        s.Box(Paint.Brick, top + new Vector3(width * 0.28f, 0.3f, 0.45f), new(0.36f, 1.1f, 0.36f));
    }
}
