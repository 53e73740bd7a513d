namespace Qorlith;

/// <summary>Feeds the cool-down widget while the unit collects.</summary>
public class QorStateEffectSyncer(QorUnit unit) : QorSynchronizer<OrvUnitMsg>
{
    public override void Sync(OrvUnitMsg msg)
    {
        if (msg.AnimState == (int)OrvUnitAnimState.SUAS_CELLECTION && unit.StateEffect != null)
            unit.StateEffect.SetProgress(msg.StateTime, msg.StateDuration);
    }
}
