/*
 * Starts its watch in Awake, before the first tick, so that a unit which comes early is not
 * missed.
 */
namespace Orvane;

/// <summary>A unit has come and is alive.</summary>
public class OrvEACond_MonitorUnitIsLiving : OrvEAConditionBase
{
    public string? TargetUnitTag;

    private UnitWatch? mTarget;

    public override bool Execute(float _dt) => mTarget?.Unit is { IsGone: false };

    public override void OnDisable() => mTarget = null;

    protected override void Awake() => mTarget = Watch(TargetUnitTag);
}
