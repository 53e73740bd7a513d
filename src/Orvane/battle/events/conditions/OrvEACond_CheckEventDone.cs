/*
 * Finds the other event by its tag in Start, when all events are there, and then reads its state
 * on each call.
 */
namespace Orvane;

/// <summary>Another event has ended.</summary>
public class OrvEACond_CheckEventDone : OrvEAConditionBase
{
    public string? TargetTagEventName;

    private OrvEventBase? mTargetEvent;

    public override void Start() => mTargetEvent = mEvent.Mgr.Dataset?.GetTagEvent(TargetTagEventName);

    public override bool Execute(float _dt) => mTargetEvent is { IsDone: true };

    public override void OnDisable() => mTargetEvent = null;
}
