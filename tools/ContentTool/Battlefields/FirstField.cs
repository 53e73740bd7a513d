/*
 * Plans the first level's scenery as one chain of calls on a Battlefield, which takes its basis
 * from FirstLevel.Plan. Tracks and river come first, then the village behind the lane, the litter
 * of no man's land and the two camps. Positions are written out by hand in the level's own
 * coordinates, so a piece that belongs to another has to be moved along with it.
 */
using ContentTool.Levels;
using ContentTool.Troops;

namespace ContentTool.Battlefields;

/// <summary>A summer meadow between a river and a village, with a camp at either end.</summary>
public sealed class FirstField : BattlefieldRecipe
{
    /// <summary>
    /// The bridge shows such a tie: it sits on the river's point (21, 10.2), and its turn of 90
    /// lays its long side across the stream, where the narrow track passes. Fences pass a room of 0
    /// and so hold back no plants themselves; the Clearing calls near them do that.
    /// </summary>
    protected override Battlefield Plan() => Battlefield.For(FirstLevel.Plan(), "ch01", laneFrom: 13, laneTo: 28, Climate.Summer)
        .Track(3, new(-28, 22), new(-8, 20), new(8, 20), new(17, 19), new(27, 21.2f), new(36, 20.6f), new(46, 19.6f), new(64, 20),
            new(88, 17))
        .Track(1.8f, new(25, 21), new(23, 26), new(23.5f, 32), new(20, 40), new(21, 56))
        .Track(1.8f, new(19, 19), new(20.6f, 15.5f), new(21, 11), new(20, -5))
        .River(3, new(-28, 6), new(-6, 11), new(8, 9.6f), new(21, 10.2f), new(32, 11), new(44, 9), new(58, 10.6f), new(88, 6))
        .Put(21, 10.2f, 90, 1.4f, static s => Country.Bridge(s, 5))
        // The village.
        .Put(18.5f, 31.6f, -8, 2.8f, static s => Country.House(s, 2))
        .Put(28.4f, 31.4f, 6, 2.8f, Country.Ruin).Yard(28.4f, 31.2f, 2.6f).Show("level/burning", new(28.8f, 0.2f, 31.4f))
        .Put(26.6f, 36.6f, 12, 2.8f, static s => Country.House(s, 4))
        .Put(11, 32.4f, 0, 3.8f, static s => Country.Crop(s, Paint.Straw, 7, 6))
        .Put(11, 29.4f, 0, 0, static s => Country.Fence(s, 8)).Clearing(2.5f, new(7, 29), new(32, 29))
        .Put(15.2f, 35.6f, 0, 1.2f, Country.Haystack).Put(32.4f, 29.6f, 0, 1.2f, Country.Haystack)
        .Put(44, 29.2f, 0, 0, static s => Country.Fence(s, 10)).Clearing(5, new(40, 31.4f), new(47, 31.4f))
        .Show("obj/models/cow", new(41.5f, 0, 31), 120).Show("obj/models/cow", new(45.6f, 0, 32), -100)
        // No man's land.
        .Crater(30, 17.4f, 1.1f).Crater(26.5f, 15, 0.8f).Crater(32.5f, 24.6f, 0.9f).Crater(17.5f, 24.4f, 0.7f).Crater(47, 15.6f, 0.8f)
        .Put(33.5f, 13.8f, -64, 2, Litter.Wreck).Yard(33.5f, 13.6f, 1.7f)
        .Put(27.5f, 27.6f, 10, 0.6f, Litter.Hedgehog).Put(29.4f, 28, 50, 0.6f, Litter.Hedgehog).Put(40, 13, 20, 0.6f, Litter.Hedgehog)
        .Put(44.5f, 12.8f, 4, 0.6f, static s => Litter.Wire(s, 6))
        .Camp(x: 4, towards: 1, Livery.Blue)
        .Camp(x: 56, towards: -1, Livery.Red);
}
