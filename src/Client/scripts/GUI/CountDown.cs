/// <summary>
/// Counts down to moments of server time, and reports each one's remaining time once a second. An expired one keeps reporting
/// until it is removed.
/// </summary>
public class CountDown : Component
{
    private static CountDown? instance;

    private readonly Dictionary<string, Counter> callbacks = [];
    private readonly List<string> needremove = [];
    private readonly List<Counter> _counter = [];
    private float timer;

    /// <param name="left">As 1d  03:04:05, with the days only if there are any.</param>
    public delegate void CountDownCallBack(string left);

    public static CountDown Instance => instance!;

    private static int Now => (int)GameTime.GetSecTime();

    /// <summary>Starts a countdown, or changes a known one, and reports it at once.</summary>
    /// <param name="targetTimeStamp">In Unix seconds.</param>
    /// <param name="callback">Null keeps a known countdown's callback.</param>
    public void Add(string id, int targetTimeStamp, CountDownCallBack? callback)
    {
        if (callbacks.TryGetValue(id, out Counter? known))
        {
            known.lastTargetTime = known.targetTime;
            known.targetTime = targetTimeStamp;
            known.callbcak = callback ?? known.callbcak;
            needremove.Remove(id);
        }
        else
        {
            callbacks.Add(id, new Counter { targetTime = targetTimeStamp, callbcak = callback });
        }
        callback?.Invoke(GameTime.SecondToString3(targetTimeStamp - Now));
    }

    /// <summary>Ends a countdown with the next frame, unless it is added again before.</summary>
    public void Remove(string id)
    {
        if (callbacks.ContainsKey(id))
            needremove.Add(id);
    }

    /// <summary>The countdown continues without a callback.</summary>
    public void RemoveCallBack(string id)
    {
        if (callbacks.TryGetValue(id, out Counter? known))
            known.callbcak = null;
    }

    /// <summary>What was left at the last tick, as 04:05.</summary>
    public string GetLeftTime(string id) => GameTime.SecondToString2(callbacks[id].leftTime);

    public void RemoveAll()
    {
        // Some may still be in the middle of a tick.
        foreach (Counter counter in callbacks.Values)
            counter.callbcak = null;
        callbacks.Clear();
        needremove.Clear();
    }

    protected override void OnCreate() => instance = this;

    protected override void OnUpdate()
    {
        foreach (string id in needremove)
            callbacks.Remove(id);
        needremove.Clear();
        timer += GameTime.realDeltaTimeWithoutSpeedUp;
        if (timer < 1)
            return;
        timer--;
        Tick();
    }

    private void Tick()
    {
        // Callbacks may add and remove countdowns.
        _counter.AddRange(callbacks.Values);
        for (int i = _counter.Count - 1; i >= 0; i--)
        {
            Counter counter = _counter[i];
            counter.leftTime = Math.Max(0, counter.targetTime - Now);
            try
            {
                counter.callbcak?.Invoke(GameTime.SecondToString3(counter.leftTime));
            }
            catch (Exception failure)
            {
                // One broken screen doesn't stop the others' clocks.
                Log.Exception(failure);
            }
        }
        _counter.Clear();
    }

    public class Counter
    {
        /// <summary>The target before the last change, for the scripts.</summary>
        public int lastTargetTime;

        public int targetTime;
        public int leftTime;
        public CountDownCallBack? callbcak;
    }
}
