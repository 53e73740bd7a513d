/*
 * Checks the battle grid: how it is read from and written to a JSON document, how square objects
 * take, leave and search for cells, and how cells relate to world positions. The constructor gives
 * each test a grid of 20 by 20 cells of size 1 that starts at the origin; tests of the document
 * replace it by calling Init again. Objects mostly come from Place, which creates and stations
 * them in one go, and the assertions then read back cells, objects or found positions.
 */
using Engine;
using Orvane.SLGPVP;

namespace Orvane.Tests.Battle.Army;

public class GridMapTests
{
    /// <summary>
    /// Tests alter this text by plain replacement, so a part they look for must occur just once.
    /// The unit 1.0001 and the start -29.9999 are read as 1 and -30.
    /// </summary>
    private const string Document =
        """{"mapWidth":60,"mapHeight":30,"unitSize":1.0001,"startPoint_x":-29.9999,"startPoint_y":-14.9999,"obstacle_coords":[]}""";

    private readonly OrvGridMap map = new();

    public GridMapTests() => map.Init(20, 20, 1, Vector2.Zero);

    [Fact]
    public void A_document_gives_a_grid_and_is_written_back()
    {
        map.Init(Document.Replace("[]", "[3,4,5,6]"));
        Assert.Equal((60, 30, 1f), (map.Width, map.Height, map.DUnitSize));
        Assert.Equal((-30, -15), (map.DStartPoint.X, map.DStartPoint.Y));
        Assert.Equal([OrvGridMap.Obstacle, OrvGridMap.Obstacle, OrvGridMap.Free],
            new[] { map.GetGuid(3, 4), map.GetGuid(5, 6), map.GetGuid(4, 3) });
        Assert.Equal(3u, map.CreateObj(1)!.guid);

        // Save lists cells held by objects as obstacles too: with the read obstacles gone, the
        // square of size 2 at (3, 4) gives the pairs (3,4), (3,5), (4,4) and (4,5), column by
        // column.
        map.ClearAllObstacle();
        Place(2, 3, 4);
        string saved = map.Save();
        Assert.Equal(
            """{"mapWidth" :60,"mapHeight" :30,"unitSize" :1.0001,"startPoint_x" :-29.9999,"startPoint_y" :-14.9999,"obstacle_coords" :[3,4,3,5,4,4,4,5]}""",
            saved);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(-30)]
    [InlineData(4096)]
    public void A_saved_grid_can_be_read_again_wherever_it_starts(float start)
    {
        // A number is read only with a decimal point, and Save writes -30 as -29.9999. At 4096
        // neighbouring floats lie about 0.0005 apart, so a shift of 0.0001 would vanish there and
        // could not supply the point.
        map.Init(5, 5, 1, new(start, start));
        var copy = new OrvGridMap();
        copy.Init(map.Save());

        Assert.Equal(start, copy.DStartPoint.X, 0.001f);
    }

    [Theory]
    [InlineData("\"mapWidth\":60,", "", "Map json data error!!!")]
    [InlineData("{", "[", "Map json data error!!!")]
    [InlineData("1.0001", "1", "decimal point")]
    [InlineData("60", "60.0", "decimal point")]
    [InlineData("60", "0", "The width should not be less than 0!!!")]
    [InlineData("60", "2000000000", "at most 1024 cells")]
    [InlineData("30,", "-1,", "The height should not be less than 0!!!")]
    [InlineData("1.0001", "0.0001", "The unit should not be less than 0!!!")]
    [InlineData("[]", "[1]", "Map obstacle data error!!!")]
    [InlineData("[]", "[60,1]", "outside the map")]
    public void A_document_that_makes_no_grid_is_refused(string part, string replacement, string message)
    {
        var failure = Assert.Throws<NotSupportedException>(() => map.Init(Document.Replace(part, replacement)));
        Assert.Contains(message, failure.Message);
    }

    [Fact]
    public void An_object_holds_its_square_until_it_moves_or_goes()
    {
        OrvGridObj two = Place(2, 3, 4), one = map.CreateObj(1)!;
        Assert.Same(two, map.FindObj(4, 5));
        Assert.False(map.Occupying(4, 5, one, false));

        // It may step onto its own cells.
        Assert.True(map.Occupying(4, 5, two, false));
        // The square went from (3, 4) to (4, 5), overlapping its old self in one cell. At (19, 19)
        // it would need column 20, which this grid lacks.
        Assert.Equal((OrvGridMap.Free, two.guid), (map.GetGuid(3, 4), map.GetGuid(5, 6)));
        Assert.False(map.Occupying(19, 19, two, false));

        map.DestroyObj(two);
        Assert.Null(map.FindObj(two.guid));
        Assert.True(map.Occupying(4, 5, one, false));
    }

    [Fact]
    public void Two_grids_number_their_objects_apart()
    {
        OrvGridObj first = Place(1, 0, 0);
        new OrvGridMap().Init(5, 5, 1, Vector2.Zero);
        // If the other grid's Init restarted a common count, both objects would bear one number
        // and FindObj could return the wrong one.
        OrvGridObj second = Place(1, 1, 0);

        Assert.Same(first, map.FindObj(0, 0));
        Assert.Same(second, map.FindObj(1, 0));
    }

    [Fact]
    public void A_blocked_object_moves_a_whole_square_towards_its_cell()
    {
        OrvGridObj mover = Place(2, 10, 10);
        Place(2, 12, 10);

        // The step to column 11 needs column 12, which the other object holds. The mover then
        // shifts by its own size on both axes, from (10, 10) to (12, 12).
        Assert.True(map.Occupying(11, 10, mover, true));
        Assert.Equal((12, 12), (mover.lb_x, mover.lb_y));
    }

    [Fact]
    public void Places_around_a_square_are_tried_in_a_fixed_order()
    {
        OrvGridObj source = map.CreateObj(2)!;
        var places = new List<(int, int)>();
        // Each answer loses only its first cell, so later squares may still overlap earlier ones:
        // (8, 11) follows (8, 10). Since every answer bars itself, the loop ends.
        while (map.FindValidityPosInRound(10, 10, 2, source, out int x, out int y))
        {
            places.Add((x, y));
            map.ForceStation(x, y, 1, 1, OrvGridMap.Obstacle);
        }

        // (12, 11) and (11, 8) would come before the end, but reach into cells taken before.
        Assert.Equal([(8, 8), (8, 10), (8, 11), (8, 12), (10, 12), (11, 12), (12, 12), (12, 10), (12, 8), (10, 8)], places);
    }

    [Fact]
    public void A_crowded_place_is_searched_in_wider_rings_up_to_the_edge()
    {
        map.ForceStation(0, 0, 20, 20, OrvGridMap.Obstacle);
        map.ForceStation(4, 8, 1, 1, OrvGridMap.Free);
        OrvGridObj source = map.CreateObj(1)!;

        Assert.True(map.FindValidityPos(8, 8, 1, source, out int x, out int y));
        Assert.Equal((4, 8), (x, y));
        // The free cell (4, 8) is four rings away from (0, 5) as well, but a start in column 0
        // leaves no room to widen the search.
        Assert.False(map.FindValidityPos(0, 5, 1, source, out _, out _));
    }

    [Fact]
    public void Objects_in_front_repel_towards_the_last_free_way()
    {
        OrvGridObj mover = Place(1, 10, 10);
        Assert.False(map.CalRepellingForceInRound(mover, 1, 0, out _, out _, out _));

        Place(1, 11, 10).influence = 1;
        Place(1, 9, 10).influence = 5;
        // Only the object ahead counts: the one behind, with influence 5, would raise the force to
        // 6.
        Assert.True(map.CalRepellingForceInRound(mover, 1, 0, out int force, out int x, out int y));
        Assert.Equal((1, 1, -1), (force, x, y));
    }

    [Fact]
    public void Resting_objects_make_room_where_the_target_wants_to_go()
    {
        OrvGridObj target = Place(2, 8, 10), resting = Place(1, 10, 10), busy = Place(1, 11, 11);
        var asked = new List<(int, int)>();
        resting.EnableForceOccupiedAreaCB = () => true;
        resting.ForceeOccupiedAreaCB = (x, y) => asked.Add((x, y));
        busy.EnableForceOccupiedAreaCB = () => false;

        // The wanted square covers both small objects. Only the one whose callback agrees is told
        // where to go, to (11, 9) just outside the square; the busy one doesn't prevent success.
        Assert.True(map.TryForceOccupiedArea(10, 10, target));
        Assert.Equal([(11, 9)], asked);
        Assert.False(map.TryForceOccupiedArea(19, 10, target));
    }

    [Fact]
    public void Places_of_the_world_belong_to_the_nearest_cell()
    {
        map.Init(Document);
        map.GridToWorldPos(2, 3, out Vector2 position);
        Assert.Equal((-28, -12), (position.X, position.Y));
        // Fractions of a cell are dropped: -27.5 lies 2.5 cells from the start and -11.1 lies 3.9,
        // which gives (2, 3). Positions beyond the map are held to its border cells.
        Assert.Equal([(2, 3), (0, 0), (59, 29)], new[] { new Vector2(-27.5f, -11.1f), new(-99, -99), new(99, 99) }.Select(CellAt));
    }

    private (int, int) CellAt(Vector2 position)
    {
        map.WorldToGridPos(position, out int x, out int y);
        return (x, y);
    }

    /// <summary>
    /// Asserts that the square was free, so a wrong set-up fails here and not in a later,
    /// misleading assertion.
    /// </summary>
    private OrvGridObj Place(int size, int x, int y)
    {
        OrvGridObj placed = map.CreateObj(size)!;
        Assert.True(map.Occupying(x, y, placed, false));
        return placed;
    }
}
