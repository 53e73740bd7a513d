/*
 * Plans a battlefield that is the same seen from either end. Plan lays down what lies across or on
 * the middle line, with tracks and river whose points mirror each other around it, then calls
 * AddHalf once for each direction. AddHalf describes one half, counted from its own end, and
 * reflects it.
 */
using ContentTool.Levels;
using ContentTool.Troops;

namespace ContentTool.Battlefields;

/// <summary>
/// A crossroads by a river, between two equal camps. Each player's own troops are blue, whichever end is theirs, so the
/// scenery wears neither side's colours.
/// </summary>
public sealed class DuelField : BattlefieldRecipe
{
    /// <summary>
    /// The x of the mirror line. A point added to a track or the river needs a partner at 60 - x
    /// with the same z, as 12 and 48 have.
    /// </summary>
    private const float Middle = 30;

    protected override Battlefield Plan()
    {
        Battlefield plan = Battlefield.For(DuelLevel.Plan(), "ch01", laneFrom: 12.5f, laneTo: 27.5f, Climate.Summer)
            .Track(3.2f, new(-28, 21), new(-6, 20), new(12, 20), new(21, 19.4f), new(Middle, 20.4f), new(39, 19.4f), new(48, 20), new(66, 20), new(88, 21))
            .Track(2, new(Middle, -5), new(Middle, 12), new(Middle, 22), new(Middle, 30))
            .Yard(Middle, 20.4f, 3.6f)
            .River(3, new(-28, 7), new(-4, 10), new(14, 8.6f), new(Middle, 10), new(46, 8.6f), new(64, 10), new(88, 7))
            .Put(Middle, 10, 90, 1.4f, static s => Country.Bridge(s, 5))
            .Put(Middle, 31.4f, 0, 2.8f, Country.Ruin).Yard(Middle, 31, 3).Show("level/burning", new(Middle + 0.4f, 0.2f, 31.4f))
            .Clearing(4, new(12, 29.6f), new(48, 29.6f));
        // The results of both calls are dropped, so this relies on the plan's methods changing the
        // plan itself.
        AddHalf(plan, towards: 1);
        AddHalf(plan, towards: -1);
        return plan;
    }

    private static void AddHalf(Battlefield plan, int towards)
    {
        // X(4) is 4 for the left half and 30 + (4 - 30) * -1 = 56 for the right. Turns are
        // multiplied by towards as well, or the right half would be a shifted copy and not a
        // reflection.
        plan.Camp(X(4), towards, Livery.Olive)
            .Put(X(14.6f), 32, 0, 3.8f, static s => Country.Crop(s, Paint.Straw, 7, 6))
            .Put(X(14.6f), 29, 0, 0, static s => Country.Fence(s, 8))
            .Put(X(24.6f), 31.6f, 0, 1.2f, Country.Haystack)
            .Put(X(25.4f), 27.6f, 20 * towards, 0.6f, Litter.Hedgehog).Put(X(27.2f), 28.2f, 55 * towards, 0.6f, Litter.Hedgehog)
            .Put(X(19), 12.4f, 3 * towards, 0.6f, static s => Litter.Wire(s, 6))
            .Crater(X(24.4f), 24, 0.9f).Crater(X(18.5f), 15.4f, 0.8f);

        // Counted from the half's own end.
        float X(float fromEnd) => Middle + (fromEnd - Middle) * towards;
    }
}
