/// <summary>Press and slide to choose. One <see cref="Sender"/> follows the pointer; each target has a component that shows its state.</summary>
public class UIPressSelected : Component
{
    /// <summary>A sender's choices.</summary>
    public SceneObject?[] Targets = [];

    /// <summary>A sender's marker, which follows the pointer while it is down.</summary>
    public SceneObject? PressObj;

    public bool Sender;

    /// <summary>The sprite's names while the target isn't selected, and while it is.</summary>
    public string Normal = "", PressSelected = "";

    /// <summary>Whether <see cref="PressActiveObj"/> is active while the target isn't selected.</summary>
    public bool NormalState;

    public SceneObject? PressActiveObj;

    /// <summary>Gets the object under the pointer when a press ends, or null.</summary>
    public OnPressSelectedEnd? OnPSelectedEndCallBack;

    private Sprite? sprite;
    private SceneObject? underPointer;
    private bool isPressed;

    public delegate void OnPressSelectedEnd(SceneObject? go);

    /// <summary>When disabled, a sender still finishes one frame.</summary>
    public bool Enable
    {
        get;
        set
        {
            field = value;
            Enabled |= value;
        }
    } = true;

    /// <summary>Unselects itself and its targets.</summary>
    public void Reset()
    {
        isPressed = false;
        Show(isSelected: false);
        foreach (SceneObject? target in Targets)
        {
            if (target != null && target != Owner)
                target.Get<UIPressSelected>()?.Reset();
        }
    }

    /// <summary>The message that a sender sends its targets.</summary>
    public void OnPressSelected(bool isSelected)
    {
        if (sprite != null)
            Show(isSelected);
    }

    protected override void OnCreate()
    {
        sprite = Get<Sprite>();
        PressActiveObj?.Active = NormalState;
        if (Sender)
            UiEvents.Press += OnAnyPress;
    }

    protected override void OnDestroyed() => UiEvents.Press -= OnAnyPress;

    protected override void OnUpdate()
    {
        if (!Sender)
            return;
        PressObj?.Position = UiEvents.WorldPosition;
        PressObj?.Active = isPressed;
        if (isPressed && UiEvents.UnderPointer != underPointer)
        {
            Notify(underPointer, false);
            underPointer = UiEvents.UnderPointer;
            Notify(underPointer, true);
        }
        Enabled = Enable;
    }

    private void OnAnyPress(SceneObject pressed, bool isDown)
    {
        isPressed = isDown;
        if (!isDown)
            OnPSelectedEndCallBack?.Invoke(UiEvents.UnderPointer);
    }

    private void Notify(SceneObject? target, bool isSelected)
    {
        if (target != null && Array.IndexOf(Targets, target) >= 0)
            target.Send(nameof(OnPressSelected), isSelected);
    }

    private void Show(bool isSelected)
    {
        sprite?.SpriteName = isSelected ? PressSelected : Normal;
        PressActiveObj?.Active = NormalState != isSelected;
    }
}
