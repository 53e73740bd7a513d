/*
 * Finds its target by name in Start, when all events are there, and switches it in Execute as
 * EnableActive says.
 */
namespace Orvane;

/// <summary>Switches another event on or off.</summary>
public class OrvEA_ActiveOrInactiveEvent : OrvEActionBase
{
    public string EventName = "";
    public bool EnableActive = true;
    public string StartHint = "";

    private OrvEventBase? mTargetEvent;

    public override void Start() => mTargetEvent = mEvent.Mgr.Dataset?.GetTagEvent(EventName);

    /// <summary>False when there is no such event.</summary>
    public override bool Execute(float _dt)
    {
        // Without a target the hint is not sent either. ELA_ConditionAction ignores the result, so
        // its later actions still run.
        if (mTargetEvent is null)
            return false;
        if (EnableActive)
            mTargetEvent.ActiveEvent();
        else
            mTargetEvent.InactiveEvent();
        mEvent.SendHint(StartHint);
        return true;
    }

    public override void OnDisable() => mTargetEvent = null;
}
