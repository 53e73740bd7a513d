using static ProtoMsg.PvPBattleState;

namespace LocalServer;

/// <summary>
/// One lock-step battle. The clients compute it; this only leads both through the states together, hands both the same
/// operations in the same turns, and compares what they report.
/// </summary>
internal sealed class Duel
{
    /// <summary>The types of operations.</summary>
    public const uint Deployment = 1, Cast = 2;

    private const uint GoldAVictory = 300;
    private const int TurnMilliseconds = 50;

    /// <summary>With these two, a turn always fits into one message.</summary>
    private const int MostOperationsATurn = 8, LongestCommand = 2000;

    /// <summary>
    /// Units and explosions that a side may have asked for: several times what a player can afford, and too few to make the
    /// other's client stand still.
    /// </summary>
    private const int CommandsAtStart = 100, CommandsASecond = 2;

    /// <summary>After a jump of the clock, turns mustn't overflow a connection's queue.</summary>
    private const int MostTurnsATick = 200;

    /// <summary>For each step before the battle, loading included.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromMinutes(1);

    /// <summary>The level's three minutes, and one for a client that is behind.</summary>
    private static readonly TimeSpan longestBattle = TimeSpan.FromMinutes(4);

    private readonly Zone zone;
    private MsgBattlePvPTickPush turn = new();
    private DateTimeOffset deadline, firstTurnAt;
    private int turnCount;

    /// <param name="second">Null for the server.</param>
    public Duel(Zone zone, uint uid, Player first, Player? second)
    {
        this.zone = zone;
        Uid = uid;
        StartTime = zone.Seconds;
        Sides = [new(1, first), new(2, second)];
        Enter(PvPBattleState_Matched);
    }

    public uint Uid { get; }

    /// <summary>In seconds; the turns' windows count from here, whenever the first one leaves.</summary>
    public uint StartTime { get; }

    public Side[] Sides { get; }

    public PvPBattleState State { get; private set; }

    /// <summary>0 when nobody has won.</summary>
    public uint WinTeam { get; private set; }

    public bool IsOver => State is PvPBattleState_Ending or PvPBattleState_None;

    private bool IsRunning => State is PvPBattleState_Battleing or PvPBattleState_BattleCheckEnd;

    private TimeSpan Released => TimeSpan.FromMilliseconds(turnCount * TurnMilliseconds);

    public Side SideOf(Player player) => Sides.Single(side => side.Player == player);

    /// <summary>A side has done what leads to the next state, which begins when both have.</summary>
    /// <returns>False when that state isn't the next.</returns>
    public bool Reach(Side side, PvPBattleState next)
    {
        if (next != State + 1)
            return false;
        side.Reached = next;
        if (Sides.Any(other => other.Reached < next))
            return true;
        Enter(next);
        if (next == PvPBattleState_ClientLoaded)
            BeginBattle();
        return true;
    }

    /// <summary>Puts an operation into the next turn.</summary>
    public RequestCode Submit(Side side, PvPUserOperation? operation)
    {
        if (!IsRunning || side.HasReported || side.OperationsInTurn == MostOperationsATurn)
            return RequestCode.Code_System_PvPBattle_RuningError;
        if (operation is not { type: Deployment or Cast, cmd: { Length: <= LongestCommand } command } || !IsSignedBy(side, command))
            return RequestCode.Code_System_ClientDataIneligible;
        int commands = side.CommandCount + command.AsSpan().Count('$') + 1;
        if (commands > CommandsAtStart + CommandsASecond * Released.TotalSeconds)
            return RequestCode.Code_System_ClientDataIneligible;
        side.CommandCount = commands;
        side.OperationsInTurn++;
        turn.operation.Add(new() { type = operation.type, cmd = command });
        return RequestCode.Code_OK;
    }

    /// <summary>A client's battle has ended. The other one gets turns until its own has.</summary>
    /// <returns>False when no such report is awaited.</returns>
    public bool Report(Side side, uint winTeam)
    {
        if (!IsRunning || side.HasReported || winTeam > Sides.Length)
            return false;
        (side.Reached, side.ReportedWinner) = (PvPBattleState_BattleCheckEnd, winTeam);
        if (Sides.All(static other => other.HasReported))
            DecideByReports();
        else
            Enter(PvPBattleState_BattleCheckEnd);
        return true;
    }

    /// <summary>A side gives up or is gone. Once it has reported the battle's end, that changes nothing.</summary>
    public void Forfeit(Side side)
    {
        if (!IsOver && !side.HasReported)
            End(Sides.Single(other => other != side).Team);
    }

    /// <summary>It doesn't take place.</summary>
    public void CallOff() => Enter(PvPBattleState_None);

    public void Tick(DateTimeOffset now)
    {
        for (int i = 0; i < MostTurnsATick && IsRunning && firstTurnAt + Released < now && Released < longestBattle; i++)
            ReleaseTurn();
        if (IsOver || (IsRunning ? Released < longestBattle : now < deadline))
            return;
        if (IsRunning)
            DecideByReports();
        else
            End(Array.Find(Sides, side => side.Reached > State)?.Team ?? 0);
    }

    public void PushToBoth(Contract message)
    {
        foreach (Side side in Sides)
            side.Push(message);
    }

    public MsgBattlePvPEndReponse DescribeResult(Player player)
    {
        var result = new MsgBattlePvPEndReponse { winTeam = WinTeam, battleTotalTime = (uint)Released.TotalSeconds };
        if (IsPaid(SideOf(player)))
        {
            result.reward = new() { item = new() { item = { new() { baseid = (uint)MoneyType.MoneyType_Elec, num = GoldAVictory } } } };
            result.fresh = new() { money = player.Account.DescribeMoney() };
        }
        return result;
    }

    /// <summary>Clients take a command's team from the id in front of it, so that must be the sender's.</summary>
    private static bool IsSignedBy(Side side, string command) =>
        command.Split('$').All(piece => piece.StartsWith($"{side.CharId}|", StringComparison.Ordinal));

    private bool IsPaid(Side side) => side.Team == WinTeam && turnCount > 0;

    private void Enter(PvPBattleState state)
    {
        (State, deadline) = (state, zone.Now + patience);
        PushToBoth(new MsgBattlePvPBattleStatePush { battleUid = Uid, state = (uint)state });
    }

    private void BeginBattle()
    {
        firstTurnAt = zone.Now;
        Enter(PvPBattleState_Battleing);
    }

    private void ReleaseTurn()
    {
        if (Sides[1].Player is null && ServerOpponent.ActAt(Released) is { } operation)
            turn.operation.Add(operation);
        turn.serverTimeStart = StartTime * 1000ul + (ulong)(turnCount++ * TurnMilliseconds);
        turn.serverTimeEnd = turn.serverTimeStart + TurnMilliseconds;
        foreach (Side side in Sides)
        {
            side.OperationsInTurn = 0;
            if (!side.HasReported)
                side.Push(turn);
        }
        turn = new();
    }

    /// <summary>A report that stands alone is believed: the other side is the server, or has had all the time there is.</summary>
    private void DecideByReports()
    {
        uint[] winners = [.. Sides.Select(static side => side.ReportedWinner).OfType<uint>().Distinct()];
        if (winners.Length > 1)
            zone.Options.Warning($"The clients of duel {Uid} disagree on the winner: team 1 reports {winners[0]}, team 2 {winners[1]}.");
        End(winners is [var winner] ? winner : 0);
    }

    private void End(uint winTeam)
    {
        WinTeam = winTeam;
        if (Array.Find(Sides, IsPaid)?.Player is { } winner)
        {
            winner.Account.AddMoney(MoneyType.MoneyType_Elec, GoldAVictory);
            winner.Save();
        }
        Enter(PvPBattleState_Ending);
    }
}
