/*
 * Watches for the unit from Awake on and, when executed, hands the soldier the duration and the
 * closing hint.
 */
namespace Orvane;

/// <summary>Lets a soldier collect something.</summary>
public class OrvEA_UnitEvent_Collection : OrvEActionBase
{
    public string unitTag = "";

    /// <summary>Seconds.</summary>
    public double durationTime;

    public string StartHint = "";
    public string EndHint = "";

    private UnitWatch? mTarget;

    public override bool Execute(float _dt)
    {
        // If no unit has come, or it is no soldier, nothing happens and StartHint is not sent.
        if (mTarget?.Unit?.mSoldierAttribute is { } soldier)
        {
            soldier.OnEventAction((float)durationTime, EndHint);
            mEvent.SendHint(StartHint);
        }
        return false;
    }

    public override void OnDisable() => mTarget = null;

    protected override void Awake() => mTarget = Watch(unitTag);
}
