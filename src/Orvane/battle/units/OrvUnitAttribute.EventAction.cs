namespace Orvane.Unit;

/// <summary>What a level event makes a unit do for a while.</summary>
public partial class OrvUnitAttribute
{
    public fInt EActionDuration;
    public OrvUnitAnimState EActionAnim = OrvUnitAnimState.SUAS_None;
    public fInt EActionEnterTime;
    public string EActionEndHint = "";

    /// <summary>An event action is going on.</summary>
    public bool isEAState;

    /// <param name="end_hint">The hint shown at the end; empty for no hint.</param>
    public void OnEventAction(float duration, string? end_hint)
    {
        EActionDuration = duration;
        EActionAnim = OrvUnitAnimState.SUAS_CELLECTION;
        EActionEndHint = end_hint ?? "";
        EActionEnterTime = default;
        isEAState = true;
    }

    public void EventActionOver()
    {
        isEAState = false;
        AnimStateToIdle(OrvUnitAnimState.SUAS_None);
        if (EActionEndHint.Length > 0)
            mRoot.Orv2Qor.Collect(new OrvLevelHintMsg { mCommand = { battleHint = EActionEndHint } });
    }

    public void UpdateEventAction(float _dt)
    {
        if (!isEAState)
            return;
        if (EActionEnterTime >= EActionDuration)
        {
            EventActionOver();
            return;
        }
        mUnit.mSoldierAttribute?.StopMove();
        AnimState = OrvUAnimStateValue.State2Value(EActionAnim);
        StateTime = EActionEnterTime / EActionDuration;
        StateDuration = EActionDuration;
        CollectMsg();
        EActionEnterTime += (fInt)_dt;
    }
}
