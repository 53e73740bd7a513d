namespace Qorlith;

/// <summary>Drives a label's countdown, once in each second of the server's clock.</summary>
public class WorldHUDTimer : WorldHUDComponent
{
    private long now = 1;

    public bool isEnabled { get; set; }

    /// <summary>The server second that it counts towards; 0 switches it off.</summary>
    public uint timeStamp
    {
        get;
        set
        {
            field = value;
            isEnabled = value != 0;
            UpdateAtOnce();
        }
    }

    /// <summary>Gets the server's second and the stamp.</summary>
    public Action<long, uint>? updateFunction
    {
        get;
        set
        {
            field = value;
            UpdateAtOnce();
        }
    }

    /// <summary>Called only if a frame falls into the stamp's very second.</summary>
    public Action? onFinish { private get; set; }

    /// <summary>Negative once the stamp has passed.</summary>
    internal static int SecondsLeft(long now, uint stamp) => (int)(stamp - now);

    protected override void OnUpdate()
    {
        long second = GameTime.GetSecTime();
        if (second == now)
            return;
        now = second;
        if (!isEnabled)
            return;
        updateFunction?.Invoke(now, timeStamp);
        if (isEnabled && now == timeStamp)
            onFinish?.Invoke();
    }

    /// <summary>A new or pooled label has seen no recent frame, so this asks the clock.</summary>
    private void UpdateAtOnce()
    {
        if (timeStamp != 0)
            updateFunction?.Invoke(GameTime.GetSecTime(), timeStamp);
    }
}
