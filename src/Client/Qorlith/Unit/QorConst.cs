namespace Qorlith;

public static class QorConst
{
    /// <summary>The clip of each <see cref="OrvUnitAnimState"/>.</summary>
    public static readonly string[] UnitState2Names =
    [
        "idle", "run", "attack_loop", "standby", "die01", "die02", "reload", "hurt", "stun", "born", "collection", "landing", "show",
    ];

    /// <returns>Null for a state without a clip.</returns>
    internal static string? ClipOf(OrvUnitAnimState state) => (uint)state < UnitState2Names.Length ? UnitState2Names[(int)state] : null;
}
