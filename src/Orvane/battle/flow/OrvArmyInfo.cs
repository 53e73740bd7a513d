namespace Orvane.Player;

/// <summary>An army that the player brought. The cooldown is the time that has passed of the total.</summary>
public class OrvArmyInfo(OrvUnitGroupData group, OrvUnitData unit)
{
    public float totalCooldown = group._UnitGroupCD;
    public float cooldown = group._UnitGroupCD;
    public OrvUnitGroupData groupData = group;
    public OrvUnitData unitData = unit;

    public void SetCooldown(float seconds) => totalCooldown = cooldown = seconds;

    internal OrvPlayerInfoMsg.ArmyInfo ToMsg() => new()
    {
        totalCooldown = totalCooldown,
        cooldown = cooldown,
        groupDataId = (int)groupData.id,
        unitDataId = (int)unitData.id,
    };
}
