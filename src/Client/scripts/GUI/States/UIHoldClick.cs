/// <summary>Calls back again and again while its object is held down. It takes over the press of the listener beside it.</summary>
public class UIHoldClick : Component
{
    /// <summary>Seconds between two calls.</summary>
    public float Interval = 1;

    /// <summary>Seconds before the first interval begins.</summary>
    public float DelayTime;

    public HoldClickCallBack? OnHoldClick;

    private EventListener? listener;
    private SceneObject? held;
    private float elapsed, delayed;

    public delegate void HoldClickCallBack(SceneObject go);

    protected override void OnCreate()
    {
        listener = Get<EventListener>();
        listener?.Press = (pressed, isDown) => held = isDown ? pressed : null;
    }

    /// <summary>An inactive object receives no release.</summary>
    protected override void OnDisabled() => Release();

    protected override void OnUpdate()
    {
        // A listener that is disabled receives no release either.
        if (held is null || listener is not { IsActive: true })
        {
            Release();
        }
        else if (delayed < DelayTime)
        {
            delayed += GameTime.deltaTime;
        }
        else if ((elapsed += GameTime.deltaTime) >= Interval)
        {
            elapsed = 0;
            OnHoldClick?.Invoke(held);
        }
    }

    private void Release() => (held, elapsed, delayed) = (null, 0, 0);
}
