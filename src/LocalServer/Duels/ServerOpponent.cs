using System.Globalization;

namespace LocalServer;

/// <summary>
/// Plays team 2 against a player who is alone. It computes no battle: it sends groups by the clock, and spends a little less
/// on them than a player earns.
/// </summary>
internal static class ServerOpponent
{
    /// <summary>Below the ids of all players.</summary>
    public const uint CharId = 901;

    private const int Rifleman = 1001, RocketSoldier = 1201, Tank = 1301, Medic = 1901;
    private const int RoundSeconds = 50;
    private const float GateX = 49;

    private static readonly (int Second, int Unit, int Count, float Z)[] round =
    [
        (4, Rifleman, 5, 20), (12, RocketSoldier, 3, 22), (24, Rifleman, 5, 18), (27, Medic, 2, 19), (42, Tank, 1, 21),
    ];

    /// <summary>What it does so long after the start; mostly nothing.</summary>
    public static PvPUserOperation? ActAt(TimeSpan time)
    {
        foreach ((int second, int unit, int count, float z) in round)
        {
            if (time.Milliseconds == 0 && (int)time.TotalSeconds % RoundSeconds == second)
                return new() { type = Duel.Deployment, cmd = string.Join('$', Enumerable.Range(0, count).Select(i => Soldier(unit, i, z))) };
        }
        return null;
    }

    /// <summary>The members of a group stand in a wedge.</summary>
    private static string Soldier(int unit, int member, float z)
    {
        int rank = (member + 1) / 2, flank = member % 2 == 0 ? rank : -rank;
        return string.Create(
            CultureInfo.InvariantCulture,
            $"{CharId}|-1|1:{unit};({GateX + rank:F2}, 0.00, {z + flank:F2});(-1.00, 0.00, 0.00);1;0;0.8;False;9");
    }
}
