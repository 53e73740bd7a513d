/*
 * Places units on a battlefield and checks which of them the filter's searches return. A test adds
 * its units to `battle`, builds a parameter with `Enemies`, narrows it and searches a rectangle.
 * No battle tick runs here, so a unit has to be searchable as soon as it is added. xUnit makes a
 * new instance of the class for each test, so units of one test do not show up in another. The
 * class weights and the sort are checked directly, without units.
 */
using Engine;
using static Orvane.OrvUnitFilter;

namespace Orvane.Tests.Battle.Units;

public class OrvUnitFilterTests
{
    /// <summary>Prefers soldiers of class 2 and leaves class 9 alone; see <see cref="OrvAttackWeight"/>.</summary>
    private const int Picky = 10;

    private const int RocketSoldier = 11;
    /// <summary>
    /// Two boxes, split by the semicolon. The first number of each is its distance ahead of the
    /// unit: at z 50, facing forward, they are centred on 50.5 and 52.5.
    /// </summary>
    private const int Sized = 12;

    /// <summary>
    /// Holds all the places used below (40 to 56), so that only the parameter decides what is
    /// found.
    /// </summary>
    private static readonly OrvQuadRect everywhere = new(50f, 50f, 100f, 100f);

    private readonly BattleField battle = new(Unarmed.Tables(
        Row(Picky, type: 1, weight: 26451378), Row(RocketSoldier, type: 2), Row(Sized, type: 1, size: "0.5|2;2.5|1")));

    private OrvUnitFilter Filter => battle.Units.Filter;

    /// <summary>
    /// With code 0 the first argument comes back unchanged, 4. The other rows show the scaling:
    /// 0.32 is 0.08 of it, 3.6 is 0.9 and 32 is eight times. A smaller weight makes a target more
    /// attractive in a search for the nearest.
    /// </summary>
    [Theory]
    [InlineData(0, 5, 4f)]
    [InlineData(26451378, 2, 0.32f)]
    [InlineData(26451378, 1, 3.6f)]
    [InlineData(26451378, 0, 3.6f)]
    [InlineData(26451378, 150, 24f)]
    [InlineData(26451378, 250, 32f)]
    [InlineData(26451378, 350, 4f)]
    [InlineData(26451371, 250, 0f)]
    public void UnitsPreferSomeClassesToOthers(int code, int targetClass, float weight) =>
        Assert.Equal(weight, (float)OrvAttackWeight.CalAttWeight(4, code, targetClass));

    [Fact]
    public void TheNearestEnemyIsFoundUnlessAnotherIsLikedBetter()
    {
        OrvUnit own = battle.Add(Unarmed.Soldier, 1, 50, 50), picky = battle.Add(Picky, 1, 50, 50);
        // A team mate only 1 away. It would win each search for the nearest if friends were not
        // filtered out.
        battle.Add(Unarmed.Soldier, 1, 51, 50);
        OrvUnit near = battle.Add(Unarmed.Soldier, 2, 54, 50), far = battle.Add(RocketSoldier, 3, 44, 50);

        Assert.Same(near, Filter.SearchNearsetUnit(everywhere, Enemies(own)));
        Assert.Same(far, Filter.SearchFarthestUnit(everywhere, Enemies(own)));
        // Both enemies stand where they stood before, 4 and 6 away. By the ratios above, the
        // rocket soldier counts as 6 × 0.08 = 0.48 and the plain one as 4 × 0.9 = 3.6.
        Assert.Same(far, Filter.SearchNearsetUnit(everywhere, Enemies(picky)));
        // The minimum range of 5 drops the enemy at 4 and keeps the one at 6.
        Assert.Same(far, Filter.SearchNearsetUnit(everywhere, Enemies(own).AddFP_MinRange(5)));
        Assert.Null(Filter.SearchNearsetUnit(new OrvQuadRect(50f, 50f, 4f, 4f), Enemies(own)));
    }

    [Fact]
    public void SearchesCanBeNarrowed()
    {
        OrvUnit own = battle.Add(Unarmed.Soldier, 1, 50, 50, facing: Vector3.Right);
        // Without a narrower filter the soldier wins at a distance of 3. It stands exactly at a
        // right angle to the facing, while the carrier is straight ahead at 6 and the tagged
        // soldier behind at 10.
        OrvUnit soldier = battle.Add(Unarmed.Soldier, 2, 50, 53), carrier = battle.Add(Unarmed.Carrier, 2, 56, 50);
        OrvUnit tagged = battle.Add(Unarmed.Soldier, 2, 40, 50, tag: "boss");
        (string, OrvUnitFiltParam, OrvUnit?)[] cases =
        [
            ("a right angle is outside", Enemies(own).AddFP_FiltAngle(90), carrier),
            ("a full turn is no angle", Enemies(own).AddFP_FiltAngle(360), soldier),
            ("only carriers", Enemies(own).AddFP_SearchType(OrvUnitType.SUT_CARRIER), carrier),
            ("a class", Enemies(own).AddFP_UnitFiltTypes([100]), carrier),
            ("all but a class", Enemies(own).AddFP_UnitFiltIgnoreTypes([0]), carrier),
            ("a tag, whatever the type",
                Enemies(own).AddFP_SearchType(OrvUnitType.SUT_CARRIER).AddFP_UnitFiltTag("boss"), tagged),
            ("friends", Enemies(own).AddFP_FiltEnemy(1, false), null),
        ];

        // The last case expects null: the only unit of team 1 is the source itself, which a search
        // does not return.
        Assert.All(cases, search => Assert.Same(search.Item3, Filter.SearchNearsetUnit(everywhere, search.Item2)));
    }

    [Fact]
    public void WhoCannotBeAttackedIsNotFound()
    {
        OrvUnit own = battle.Add(Unarmed.Soldier, 1, 50, 50);
        battle.Add(Unarmed.Soldier, 200, 52, 50);
        battle.Add(Unarmed.Soldier, 2, 53, 50).UnitAttribute.Dead();
        // Generated by hand because this one needs `Born(1)`; it must stay hidden although it is
        // an enemy in range.
        battle.Units.CreateUnitParam().UnitData(Unarmed.Soldier).Teamid(2).Pos(new(54, 0, 50)).Born(1).GenerateUnit();
        Assert.Null(Filter.SearchNearsetUnit(everywhere, Enemies(own)));

        battle.Add(Unarmed.Soldier, 2, 55, 50);
        // Invincibility only affects the search for colliders. The same unit is still found as the
        // nearest one.
        battle.Units.SetInvincible(2, true);

        Assert.Null(Filter.SearchColliders(everywhere, Enemies(own)));
        Assert.NotNull(Filter.SearchNearsetUnit(everywhere, Enemies(own)));
    }

    [Fact]
    public void AUnitIsFoundOnceHoweverManyBoxesItHas()
    {
        OrvUnit sized = battle.Add(Sized, 2, 50, 50, facing: Vector3.Forward);

        Assert.Same(sized, Assert.Single(Filter.SearchUnits(everywhere, Enemies(null))!).HoldObj);
        Assert.Equal([50.5f, 52.5f], sized.UnitAttribute.Collider.Select(box => (float)box.Bound.Y));
        // Beyond both boxes. A search without a result gives null, not an empty list.
        Assert.Null(Filter.SearchUnits(new OrvQuadRect(50f, 54f, 1f, 1f), Enemies(null)));
    }

    /// <summary>A wall stands between the unit and the nearer enemy.</summary>
    [Fact]
    public void WallsHideUnitsFromThoseWhoNeedToSeeThem()
    {
        OrvUnit own = battle.Add(Unarmed.Soldier, 1, 50, 50);
        battle.AddBuilding(SampleTables.Wall, 0, 53, 50, 1, 8);
        OrvUnit hidden = battle.Add(Unarmed.Soldier, 2, 56, 50), seen = battle.Add(Unarmed.Soldier, 2, 40, 50);

        Assert.Same(hidden, Filter.SearchNearsetUnit(everywhere, Enemies(own)));
        Assert.Same(seen, Filter.SearchNearsetUnit(everywhere, Enemies(own).AddFP_ActiveShield(true)));
        // This search adds to a list that the caller owns, and must respect the wall just as the
        // single search does.
        List<OrvUnit> units = [];
        Filter.SearchNearsetUnits(units, 5, everywhere, Enemies(own).AddFP_ActiveShield(true));
        Assert.Equal([seen], units);
    }

    /// <summary>Enough for the merges of the sort; many of them equally far away.</summary>
    [Fact]
    public void EquallyNearUnitsStayInTheOrderInWhichTheyWereFound()
    {
        var random = new Random(1);
        // 333 items share 20 weights, so at least 17 of them have the same one.
        List<OrvCollider> colliders =
            [.. Enumerable.Range(0, 333).Select(_ => new OrvCollider { Weight = random.Next(20) })];
        // `OrderBy` is stable, which makes it the measure here. The array has to be filled before
        // the sort, which reorders the list in place.
        OrvCollider[] expected = [.. colliders.OrderBy(collider => collider.Weight)];

        NearestComparer.Sort(colliders);

        Assert.Equal(expected, colliders);
    }

    /// <summary>
    /// The enemy filter is fixed to team 1, whatever team the source belongs to. The source may be
    /// null when neither its place nor its facing matters.
    /// </summary>
    private static OrvUnitFiltParam Enemies(OrvUnit? of) => new OrvUnitFiltParam().AddFP_FiltEnemy(1, true).AddFP_Source(of);

    private static OrvUnitData Row(int id, int type, int weight = 0, string size = "1") => new()
    {
        id = id,
        _unitMaxHp = 100,
        _unitAIType = 6,
        _unitType = type,
        _unit_attack_weight = weight,
        _unitSize = size,
    };
}
