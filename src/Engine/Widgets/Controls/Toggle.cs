namespace Engine;

/// <summary>A checkbox or radio button: a click turns it on or off. In a group, at most one is on.</summary>
public sealed class Toggle : Control
{
    private static readonly List<Toggle> working = [];

    /// <summary>Toggles with the same non-zero number are mutually exclusive.</summary>
    public int Group;

    /// <summary>Lets the player switch off the only one of a group that is on.</summary>
    public bool AllowsNone;

    /// <summary>Visible only while it is on.</summary>
    public Widget? Checkmark;

    /// <summary>Raised after every change.</summary>
    public List<UiEventHandler> Changed = [];

    private bool value;

    [Serialized]
    public bool Value
    {
        get => value;
        set => Set(value);
    }

    protected internal override void OnCreate() => Show(immediately: true);

    protected internal override void OnClick()
    {
        if (!value || Group == 0 || AllowsNone)
            Set(!value);
    }

    internal override void Register() => working.Add(this);

    internal override void Unregister() => working.Remove(this);

    private void Set(bool now)
    {
        if (value == now)
            return;
        value = now;
        if (now && Group != 0)
        {
            foreach (Toggle other in working.ToArray())
            {
                if (other.Group == Group && !other.IsDestroyed && !ReferenceEquals(other, this))
                    other.Set(false);
            }
        }
        Show(immediately: false);
        if (IsActive)
            UiEventHandler.Raise(Changed, Owner);
    }

    private void Show(bool immediately)
    {
        float alpha = value ? 1 : 0;
        if (Checkmark == null)
            return;
        if (immediately || !IsActive)
            Checkmark!.Alpha = alpha;
        else
            (Checkmark!.Get<AlphaTween>() ?? Checkmark.Add<AlphaTween>()).Begin(0.12f, alpha);
    }
}
