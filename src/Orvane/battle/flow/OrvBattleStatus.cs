namespace Orvane.Battle;

public enum OrvBattleStatus
{
    /// <summary>Not begun, or over.</summary>
    None,

    /// <summary>The level is shown; its time doesn't run yet.</summary>
    Title,

    InProgress,
}
