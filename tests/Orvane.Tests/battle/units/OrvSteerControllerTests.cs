/*
 * Tests the force by which units of one team keep apart. Push places a unit and its friends and
 * works out a single steering step without running the battle, so nothing moves and the result
 * rests on the offsets and the velocity given.
 */
using Engine;

namespace Orvane.Tests.Battle.Units;

public class OrvSteerControllerTests
{
    private const int Slim = 10;

    private static readonly Vector3 standing = default;
    private static readonly Vector3 walking = new(1, 0, 0);

    /// <summary>The unit faces to the right; a friend stands half a unit off.</summary>
    [Theory]
    [InlineData("beside a standing one", false, 0, 0.5f, 0, -1.6f)]
    [InlineData("very close beside", false, 0, 0.019f, 0, -3)]
    [InlineData("too close to measure", false, 0, 0.011f, 0, -3)]
    [InlineData("ahead of a standing one", false, 0.5f, 0, 0, 0)]
    [InlineData("behind a walking one", true, -0.5f, 0, 2.4f, 0)]
    [InlineData("ahead of a walking one", true, 0.5f, 0, 0, 0)]
    [InlineData("too far off", false, 0, 1.1f, 0, 0)]
    [InlineData("on the same spot", false, 0, 0, 0, 0)]
    public void FriendsPushOneAnotherAway(string where, bool walks, float x, float z, float pushX, float pushZ)
    {
        Assert.NotEmpty(where);
        // The push points away from the friend and grows as it comes nearer, up to 3: it is 1.6 at
        // 0.5 to the side and 3 at 0.019. On the very same spot there is no direction to push in,
        // so there is no push.
        Vector3 push = Push(Slim, walks ? walking : standing, new Vector3(x, 0, z));

        Assert.Equal((pushX, pushZ), (MathF.Round(push.X, 3), MathF.Round(push.Z, 3)));
    }

    [Fact]
    public void APushHasALimitAndCarriersStandFast()
    {
        Vector3 behind = new(-0.4f, 0, 0);

        // Three friends in one place together still give no more than 3. A carrier gets no push
        // while it stands, but does when it walks, as the test of distances below shows.
        Assert.Equal(3, Push(Slim, walking, behind, behind, behind).Length, 0.001f);
        Assert.Equal(Vector3.Zero, Push(Unarmed.Carrier, standing, behind));
    }

    /// <summary>The rest would move a standing unit by a few millionths in each step, and other clients wouldn't follow.</summary>
    [Fact]
    public void PushesThatAllButCancelLeaveNoForce() =>
        Assert.Equal(Vector3.Zero, Push(Slim, standing, new Vector3(0, 0, 0.5f), new Vector3(0, 0, -0.50005f)));

    /// <summary>Vehicles that come in the same place push hard, but don't throw one another off the field.</summary>
    [Theory]
    [InlineData(0.001f)]
    [InlineData(0.01f)]
    [InlineData(0.5f)]
    public void CarriersPushNoHarderTheCloserTheyAre(float distance) =>
        Assert.Equal(3, Push(Unarmed.Carrier, walking, new Vector3(0, 0, distance)).Length, 0.01f);

    /// <summary>
    /// The friends share the unit's row and team. UpdateRadar runs once they are in place, so that
    /// it can find them, and before the force is worked out.
    /// </summary>
    private static Vector3 Push(int row, Vector3 velocity, params Vector3[] friends)
    {
        var battle = new BattleField(Unarmed.Tables(
            new OrvUnitData { id = Slim, _unitMaxHp = 1, _unitSpeed = 1, _unitAIType = 6, _unitSize = "0.5" }));
        OrvUnit unit = battle.Add(row, 1, 50, 50);
        foreach (Vector3 friend in friends)
            battle.Add(row, 1, 50 + friend.X, 50 + friend.Z);
        var steering = new OrvSteerController(unit.mSoldierAttribute!.Mover!);
        steering.UpdateRadar();
        steering.CalculateForce(velocity, 1, false);
        return steering.GetForce();
    }
}
