/*
 * Checks how team numbers are mapped to collider spaces and to lists of enemies, and when the
 * space for barriers is brought up to date. Each test gets a fresh set of spaces and files the
 * same small collider in them.
 */
using Engine;

namespace Orvane.Tests.PathFinding;

public class OrvSpaceListTests
{
    private readonly OrvSpaceList spaces = new(10, 0, 0, 100, 100);
    private readonly OrvCollider collider = new(0, 0, 1, 1);
    private List<OrvCollider>? found;

    /// <summary>
    /// Teams 1 to 3 are filled. Team 2 has the other filled ones as enemies. From 10 to 19 the last
    /// digit is the only enemy, so 12 gives 2. In the twenties the last digit is the one left out,
    /// so 23 gives 1 and 2, and 20 gives all three.
    /// </summary>
    [Theory]
    [InlineData(2, new[] { 1, 3 })]
    [InlineData(12, new[] { 2 })]
    [InlineData(10, new[] { 0 })]
    [InlineData(20, new[] { 1, 2, 3 })]
    [InlineData(23, new[] { 1, 2 })]
    [InlineData(100, new[] { 1, 2, 3 })]
    [InlineData(105, new[] { 105 })]
    [InlineData(-1, new[] { -1 })]
    [InlineData(35, new int[0])]
    [InlineData(200, new int[0])]
    public void EveryTeamKnowsItsEnemies(int team, int[] enemies)
    {
        foreach (int other in new[] { 1, 2, 3 })
            spaces.PushTeamSpace(other, new OrvCollider());

        Assert.Equal(enemies, spaces.GetEnemyTeamID(team));
        // All calls hand out the same list and refill it, so a caller must read it before asking
        // again.
        Assert.Same(spaces.GetEnemyTeamID(1), spaces.GetEnemyTeamID(team));
    }

    [Fact]
    public void TeamsShareASpaceByTheirLastDigitAndThoseOfHundredsHaveOne()
    {
        spaces.PushTeamSpace(11, collider);
        Assert.True(SearchTeam(1));
        spaces.PopTeamSpace(21, collider);
        Assert.False(SearchTeam(1));

        spaces.PushTeamSpace(100, collider);
        Assert.True(spaces.SearchAllEnemTeamArea(Everywhere, null, ref found, null, -1, true));
        spaces.PopTeamSpace(300, collider);
        Assert.False(spaces.SearchAllEnemTeamArea(Everywhere, null, ref found, null, -1, true));
    }

    [Fact]
    public void TeamsWithoutASpaceFindNothingAndCannotBeFiled()
    {
        using LogCapture log = Log.Capture();

        Assert.False(SearchTeam(10) || SearchTeam(150) || SearchTeam(5));
        Assert.Equal(["miss SearchTeamArea  0"], log.Lines.Select(line => line.Text));
        Assert.Throws<IndexOutOfRangeException>(() => spaces.PushTeamSpace(10, collider));
        spaces.PopTeamSpace(10, collider);
    }

    [Fact]
    public void BarriersAreFiledAnewOnlyAfterOneWasTakenOut()
    {
        var other = new OrvCollider(0, 0, 1, 1);
        spaces.PushBarrierSpace(collider);
        spaces.PushBarrierSpace(other);
        // The collider now lies outside the field, which a space reports when it updates. The log
        // therefore shows whether UpdateBarrierSpace did any work: nothing at first, one line
        // after a barrier was taken out.
        collider.UpdatePos(200, 0);

        using LogCapture log = Log.Capture();
        spaces.UpdateBarrierSpace();
        Assert.Empty(log.Lines);
        spaces.PopBarrierSpace(other);
        spaces.UpdateBarrierSpace();
        Assert.Single(log.Lines);
    }

    private static OrvQuadRect Everywhere => new(0f, 0f, 100f, 100f);

    private bool SearchTeam(int team) => spaces.SearchTeamArea(team, Everywhere, null, ref found, null, -1, true);
}
