/*
 * Builds a farmyard in two pieces: Build shapes what stands still, and MovingParts gives the
 * sails, which turn about their own pivot. Barn and Mill work around their own origin, and Build
 * puts them in place with At. The sails repeat the mill's place in their pivot, so moving the mill
 * means moving both.
 */
using ContentTool.Models;
using Engine;

namespace ContentTool.City.Buildings;

/// <summary>A red barn, a windmill, and fields in rows.</summary>
public sealed class Farm : Building
{
    public override Vector2 Plot => new(12, 10);

    /// <summary>
    /// The mill stands at (3.7, 0, 2.9) and its shaft reaches 1.7 forward at height 5, to z 1.2.
    /// The pivot lies just beyond, at z 1.15. A full turn ends in the pose it began with, so it can
    /// repeat without a jump.
    /// </summary>
    public override IEnumerable<MovingPart> MovingParts =>
    [
        new("sails", new(3.7f, 5, 1.15f), default, new(0, 0, -360), 9, ComesBack: false, static s =>
        {
            s.At(default, new Vector3(-90, 0, 0), 1, static s => s.Column(Paint.DarkWood, new(0, -0.2f, 0), 0.25f, 0.5f, 8));
            for (int i = 0; i < 4; i++)
            {
                s.At(default, new Vector3(0, 0, i * 90), 1, static s => s.Beam(Paint.DarkWood, default, new(0, 3.2f, 0), 0.12f)
                    .Box(Paint.White, new(0.36f, 0.8f, 0), new(0.62f, 2.3f, 0.05f)));
            }
        }),
    ];

    public override void Build(Sculptor s)
    {
        s.At(new(-3.2f, 0, 2.6f), 0, Barn).At(new(3.7f, 0, 2.9f), 0, Mill);
        s.Column(Paint.Steel, new(-0.2f, 0, 3.2f), 0.85f, 3.6f, 12).Dome(Paint.RedRoof, new(-0.2f, 3.6f, 3.2f), 0.9f, 12, 3);
        for (int i = 0; i < 10; i++)
        {
            // Ten furrows run from x -5 to 4.72, the first five with straw and the rest with
            // leaves.
            Paint crop = i < 5 ? Paint.Straw : Paint.Leaf;
            float x = -5 + i * 1.08f;
            s.Extrude(Paint.Earth, Paint.Earth, new(x, 0, -2.4f), 4.6f, new(-0.45f, 0), new(-0.2f, 0.12f), new(0.2f, 0.12f), new(0.45f, 0));
            // The crop starts at 0.1, just below the furrow's top at 0.12, so no gap shows beneath
            // it.
            s.Extrude(crop, crop * 0.9f, new(x, 0.1f, -2.4f), 4.3f, new(-0.26f, 0), new(-0.16f, 0.42f), new(0.16f, 0.42f), new(0.26f, 0));
        }
    }

    private static void Barn(Sculptor s)
    {
        s.Box(Paint.Red * 0.92f, default, new(4.2f, 1.9f, 3.2f));
        // The quarter turn lays the 4.5 long roof along the barn's 4.2 width, and its profile of
        // 3.6 overhangs the depth of 3.2.
        s.At(new(0, 1.9f, 0), 90, static s => s.Extrude(Paint.GreyRoof, Paint.Red * 0.92f, default, 4.5f, new(-1.8f, 0), new(-1.25f, 1.05f), new(0, 1.7f), new(1.25f, 1.05f), new(1.8f, 0)));
        // The dark door is smaller than the white panel and stands 0.03 before it, so a frame
        // shows and the two faces don't flicker.
        s.Row(Paint.White, new(-2.1f, 0, -1.6f), new(2.1f, 0, -1.6f), 1, new(1.5f, 1.5f), 0).At(new(0, 0, -0.03f), 0, static s =>
            s.Row(Paint.DarkWood, new(-2.1f, 0, -1.6f), new(2.1f, 0, -1.6f), 1, new(1.25f, 1.38f), 0));
        s.Row(Paint.LitGlass, new(-2.1f, 0, -1.6f), new(2.1f, 0, -1.6f), 4, new(0.45f, 0.5f), 0.9f);
    }

    private static void Mill(Sculptor s)
    {
        s.Column(Paint.Stone, default, 1.7f, 0.5f, 8).Column(Paint.Plaster, new(0, 0.5f, 0), 1.5f, 4, 8, 1.05f).Column(Paint.DarkWood, new(0, 4.5f, 0), 1.2f, 0.2f, 8);
        s.Column(Paint.OrangeRoof, new(0, 4.7f, 0), 1.25f, 1.3f, 8, 0).Beam(Paint.DarkWood, new(0, 5, 0), new(0, 5, -1.7f), 0.24f);
        s.Row(Paint.DarkWood, new(-0.7f, 0, -1.42f), new(0.7f, 0, -1.42f), 1, new(0.6f, 1.1f), 0.5f);
    }
}
