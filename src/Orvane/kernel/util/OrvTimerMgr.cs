namespace Orvane.Timer;

/// <summary>Runs timers and delayed actions in battle time: they wait while the battle is paused.</summary>
public class OrvTimerMgr : OrvManager
{
    /// <summary>
    /// How many actions that were queued during a pass it still reaches. Without an end, an action that queues itself again would
    /// hold the tick for ever.
    /// </summary>
    private const int MostFollowUps = 1000;

    private readonly List<OrvTimer> timerList = [];
    private readonly List<DelayedAction> delayedActionList = [];

    /// <summary>Timers fire in the order added. One that was added twice advances twice a tick.</summary>
    public void AddTimer(OrvTimer timer) => timerList.Add(timer);

    public void RemoveTimer(OrvTimer timer) => timerList.Remove(timer);

    /// <summary>Runs the action in the first tick at whose end so many seconds have passed.</summary>
    public void DelayAction(float delay, Action action) => delayedActionList.Add(new(delay, action));

    /// <summary>Drops timers and actions without running any.</summary>
    public override void Clear()
    {
        timerList.Clear();
        delayedActionList.Clear();
    }

    /// <summary>A timer's callback must not add or remove timers here: the walk then fails.</summary>
    public override void RUpdate(float _dt)
    {
        foreach (OrvTimer timer in timerList)
            timer.Update(_dt);
        AdvanceActions(_dt);
    }

    private void AdvanceActions(float _dt)
    {
        int end = delayedActionList.Count + MostFollowUps;
        bool anyDone = false;
        // Actions may queue others, which this pass reaches too, or clear the whole list.
        for (int i = 0; i < delayedActionList.Count && i < end; i++)
        {
            DelayedAction delayed = delayedActionList[i];
            delayed.Advance(_dt);
            anyDone |= delayed.IsDone;
        }
        if (anyDone)
            delayedActionList.RemoveAll(delayed => delayed.IsDone);
    }

    private sealed class DelayedAction(float leftTime, Action action)
    {
        private float leftTime = leftTime;

        public bool IsDone { get; private set; }

        public void Advance(float seconds)
        {
            leftTime -= seconds;
            if (IsDone || leftTime > 0)
                return;
            // Marked first: an action that fails is not run again.
            IsDone = true;
            action();
        }
    }
}
