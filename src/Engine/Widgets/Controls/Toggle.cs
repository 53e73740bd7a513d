namespace Engine;

/// <summary>A switch: a click turns it on or off. In a group, at most one is on.</summary>
public sealed class Toggle : Control
{
    private static readonly List<Toggle> working = [];

    /// <summary>Toggles with the same number other than 0 switch one another off.</summary>
    public int Group;

    /// <summary>Lets the player switch off the only one of a group that is on.</summary>
    public bool CanBeNone;

    /// <summary>Seen only while it is on.</summary>
    public Widget? Checkmark;

    /// <summary>Told after every change.</summary>
    public List<Notice> Changed = [];

    private bool value;

    [Saved]
    public bool Value
    {
        get => value;
        set => Set(value);
    }

    protected internal override void OnCreate() => Show(atOnce: true);

    protected internal override void OnClick()
    {
        if (!value || Group == 0 || CanBeNone)
            Set(!value);
    }

    internal override void Enlist() => working.Add(this);

    internal override void Dismiss() => working.Remove(this);

    private void Set(bool now)
    {
        if (value == now)
            return;
        value = now;
        if (now && Group != 0)
        {
            foreach (Toggle other in working.ToArray())
            {
                if (other.Group == Group && !other.IsGone && !ReferenceEquals(other, this))
                    other.Set(false);
            }
        }
        Show(atOnce: false);
        if (IsOn)
            Notice.Call(Changed, Owner);
    }

    private void Show(bool atOnce)
    {
        float alpha = value ? 1 : 0;
        if (Checkmark == null)
            return;
        if (atOnce || !IsOn)
            Checkmark!.Alpha = alpha;
        else
            (Checkmark!.Get<AlphaTween>() ?? Checkmark.Add<AlphaTween>()).Begin(0.12f, alpha);
    }
}
