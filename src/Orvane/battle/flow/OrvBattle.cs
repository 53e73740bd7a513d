namespace Orvane.Battle;

/// <summary>The battle's state, players and countdown.</summary>
public class OrvBattle : OrvManager
{
    public OrvBattleStartInfo? startInfo;

    /// <summary>The best row of an army that the player has; an army of others is its own row.</summary>
    public int GetArmyMaxID(int baseId) => baseId;

    /// <summary>The team as the local player's opponent sees it, when the two swap sides.</summary>
    public int GetPVPTeam(int team) => startInfo?.pvpTeamID is null or 0 or 1 ? team : team switch
    {
        1 => 2,
        2 => 1,
        _ => team,
    };
}
