namespace Qorlith;

/// <summary>Keeps what scripts read of a unit current.</summary>
public class QorUnitAttrSyncer(QorUnitAttr unitAttr) : QorSynchronizer<OrvUnitMsg>
{
    public override void Sync(OrvUnitMsg msg) => (unitAttr.TeamId, unitAttr.HP, unitAttr.MaxHP) = (msg.TeamId, (int)msg.HP, (int)msg.maxHP);
}
