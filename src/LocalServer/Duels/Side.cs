namespace LocalServer;

/// <summary>One of a duel's two sides, and how far it has come.</summary>
/// <param name="player">Null when the server plays it.</param>
internal sealed class Side(uint team, Player? player)
{
    public uint Team => team;

    public Player? Player => player;

    public uint CharId => player?.Id ?? ServerOpponent.CharId;

    /// <summary>The last state for which it has done its share. The server has nothing to prepare, and no result to report.</summary>
    public PvPBattleState Reached { get; set; } = player is null ? PvPBattleState.PvPBattleState_Ending : default;

    /// <summary>The winner as its client saw it; null until it has reported.</summary>
    public uint? ReportedWinner { get; set; }

    public int OperationsInTurn { get; set; }

    /// <summary>Of the whole duel; an operation has one for each unit or explosion.</summary>
    public int CommandCount { get; set; }

    public bool HasReported => Reached >= PvPBattleState.PvPBattleState_BattleCheckEnd;

    public void Push(Contract message) => player?.Push(message);
}
