/*
 * Lays out one battlefield as a single chain on the level's own plan: first the tracks and the
 * river, then the farms, the damage and a camp at either end. Every z is an offset from the lane's
 * middle, so the scenery follows if the lane moves.
 */
using ContentTool.Levels;
using ContentTool.Troops;

namespace ContentTool.Battlefields;

/// <summary>The farms before the city's gates, with the enemy's outpost at the end of their road.</summary>
public sealed class TeachingField : BattlefieldRecipe
{
    private const float Z = TeachingLevel.LaneZ;

    /// <summary>
    /// The lane reaches 7 to either side of Z. Whatever is put or shown has its origin outside it,
    /// the nearest being the hedgehog at 7.2; only tracks and craters lie within.
    /// </summary>
    protected override Battlefield Plan() => Battlefield.For(TeachingLevel.Plan(), "ch01", laneFrom: Z - 7, laneTo: Z + 7, Climate.Summer)
        .Track(3, new(-28, Z - 2), new(-8, Z), new(9, Z), new(19, Z + 1), new(30, Z - 0.8f), new(40, Z), new(52, Z), new(80, Z + 3))
        .Track(1.8f, new(21, Z + 1), new(22, Z + 6), new(21, Z + 12), new(23, Z + 26))
        .River(3, new(-28, Z - 13), new(-4, Z - 10), new(12, Z - 10.6f), new(28, Z - 9.6f), new(44, Z - 11), new(80, Z - 12))
        // The farms.
        .Put(16.6f, Z + 10.6f, -6, 2.8f, static s => Country.House(s, 1))
        .Put(26, Z + 11, 10, 2.8f, static s => Country.House(s, 3))
        .Put(33.5f, Z + 11.4f, 0, 3.8f, static s => Country.Crop(s, Paint.Straw, 7, 6))
        .Put(33.5f, Z + 8.3f, 0, 0, static s => Country.Fence(s, 8)).Clearing(2.5f, new(8, Z + 8), new(38, Z + 8))
        .Put(28.4f, Z + 7.8f, 0, 1.2f, Country.Haystack).Put(13, Z + 8.4f, 0, 1.2f, Country.Haystack)
        .Show("obj/models/cow", new(18.6f, 0, Z + 7.6f), 110).Show("obj/models/cow", new(24.6f, 0, Z + 7.7f), -120)
        // What the raiders have left.
        .Crater(29, Z - 4, 0.9f).Crater(34, Z + 4.4f, 0.8f)
        .Put(36, Z - 7.2f, 20, 0.6f, Litter.Hedgehog).Put(32, Z - 7.3f, 3, 0.6f, static s => Litter.Wire(s, 5))
        .Camp(x: 4, towards: 1, Livery.Blue)
        .Camp(x: 44, towards: -1, Livery.Red);
}
