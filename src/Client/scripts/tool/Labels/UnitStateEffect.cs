/// <summary>A dial over a unit that fills while the unit does something that takes time, and goes when that time is over.</summary>
public class UnitStateEffect : Component
{
    private readonly ScreenFollower follower = new();

    /// <summary>0 while no state runs.</summary>
    private float stateDuration;

    private float stateCurTime;
    private bool mIsShow;

    public Sprite? StateEffect
    {
        get => field ??= Owner.FindChild("cd frame/cd_time")?.Get<Sprite>();
        set;
    }

    /// <summary>Kept for its user; the dial goes with its state in any case.</summary>
    public bool AlwaysShow { get; set; }

    public void Show()
    {
        (mIsShow, Owner.Active) = (true, true);
        follower.Follow(Owner);
    }

    /// <param name="_now">Not used: it never fades.</param>
    public void Hide(bool _now)
    {
        (mIsShow, Owner.Active) = (false, false);
        (stateDuration, stateCurTime) = (0, 0);
        StateEffect?.FillAmount = 0;
    }

    /// <summary>Follows the unit's child "unit_cd".</summary>
    public void SetTarget(Camera? _targetCamera, SceneObject _targetUnit) => follower.SetTarget(_targetCamera, _targetUnit.FindChild("unit_cd"));

    /// <param name="_percent">From 0 to 1.</param>
    /// <param name="duration">Seconds; a running state keeps its first one.</param>
    public void SetProgress(float _percent, float duration)
    {
        if (stateDuration <= 0)
            stateDuration = duration;
        StateEffect?.FillAmount = _percent;
    }

    protected override void OnLateUpdate()
    {
        if (stateDuration > 0)
        {
            if (stateCurTime >= stateDuration)
                Hide(true);
            stateCurTime += GameTime.deltaTime;
        }
        if (mIsShow)
            follower.Follow(Owner);
    }
}
