namespace Qorlith;

/// <summary>
/// The clock of a lock-step battle. The server releases time in turns; this turns the frames' time into steps of equal length,
/// never runs past the last turn, announces each turn before its first step, and catches up when turns pile up.
/// </summary>
public class QorLockStepSynchronizer
{
    public static readonly TurnInfo InvaildTurnInfo;

    private const int StepMilliseconds = 50;

    /// <summary>With more turns waiting, the clock hurries.</summary>
    private const int UsualBacklog = 25;

    private const int StepsWhenBehind = 5;

    /// <summary>Once the clock is enabled, the first is the current one.</summary>
    private readonly Queue<TurnInfo> mCacheTurns = [];

    private TurnInfo mCurTurn;
    private int mAccumilatedTime;
    private bool mEnable;

    /// <summary>The server time from which steps are counted; 0 before the first turn.</summary>
    private ulong mTurnSerStartTime;

    private DisposeMsgCallback? mDisposeMsgCB;
    private GameUpdateCallback? mGameUpdateCB;

    /// <param name="preTime">The start of the turn that the simulation enters, in the server's milliseconds.</param>
    public delegate void DisposeMsgCallback(ulong preTime);

    public delegate void GameUpdateCallback(float dt);

    /// <summary>Steps since the first turn.</summary>
    public int RunFrame { get; private set; }

    /// <summary>Until the first turn arrives, steps run freely with the frames' time.</summary>
    public void Start(DisposeMsgCallback? dispose_msg, GameUpdateCallback? game_update)
    {
        Stop();
        mDisposeMsgCB = dispose_msg;
        mGameUpdateCB = game_update;
    }

    public void Stop()
    {
        mCurTurn = InvaildTurnInfo;
        mCacheTurns.Clear();
        mDisposeMsgCB = null;
        mGameUpdateCB = null;
        mTurnSerStartTime = 0;
        mEnable = false;
        mAccumilatedTime = 0;
    }

    /// <summary>Queues a turn, given by its start and end in the server's milliseconds.</summary>
    /// <exception cref="OverflowException">The turn ends before the first one began, or weeks after it.</exception>
    public void SyncTime(ulong pre_time, ulong target_time)
    {
        ulong origin = mTurnSerStartTime != 0 ? mTurnSerStartTime : pre_time;
        mCacheTurns.Enqueue(new TurnInfo(pre_time, target_time, checked((int)(target_time - origin)) / StepMilliseconds));
        if (mEnable)
            return;
        mTurnSerStartTime = pre_time;
        mEnable = true;
        RunFrame = 0;
        EnterPlayableTurn();
    }

    /// <summary>Once a frame. Time that passes while it waits for the server isn't made up.</summary>
    public void Update()
    {
        mAccumilatedTime += Convert.ToInt32(Clock.Delta * 1000f);
        while (mAccumilatedTime > StepMilliseconds)
        {
            // Taken first: a step may stop the clock, which empties the accumulator.
            mAccumilatedTime -= StepMilliseconds;
            RunSlice();
        }
    }

    public void DoGameUpdate(float dt)
    {
        try
        {
            mGameUpdateCB?.Invoke(dt);
        }
        finally
        {
            // Uncounted, a step that fails would be one more than the other client's.
            if (mEnable)
                RunFrame++;
        }
    }

    private void RunSlice()
    {
        if (!mEnable)
        {
            DoGameUpdate(Clock.Delta);
            return;
        }
        if (!CanStep())
            return;
        int steps = mCacheTurns.Count > UsualBacklog ? StepsWhenBehind : 1;
        for (int i = 0; i < steps && CanStep(); i++)
            DoGameUpdate(StepMilliseconds / 1000f);
    }

    private bool CanStep() => RunFrame < mCurTurn.EndFrame || EnterPlayableTurn();

    /// <summary>Drops the turns that have no step left, and announces the next.</summary>
    private bool EnterPlayableTurn()
    {
        while (mCacheTurns.TryPeek(out TurnInfo turn))
        {
            mCurTurn = turn;
            if (RunFrame < turn.EndFrame)
            {
                Guard.Raise(mDisposeMsgCB, turn.Pretime, static (listener, preTime) => listener(preTime));
                return true;
            }
            mCacheTurns.Dequeue();
        }
        return false;
    }

    /// <param name="EndFrame">The step at which the turn ends.</param>
    public readonly record struct TurnInfo(ulong Pretime, ulong TargetTime, int EndFrame);
}
