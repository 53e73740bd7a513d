namespace Orvane;

/// <summary>The battle's statistics.</summary>
public class OrvCollectorMgr : OrvManager
{
    public override bool EnableRootUpdate() => false;

    public void AddPlayerCreateUnitHP(float hp)
    {
    }

    public void AddUnitCount(int teamId, int rowId)
    {
    }

    public void AddUnitData(OrvUnitData? data)
    {
    }

    public void AddBonusDatas(int unitId, OrvUnitBonus? bonus)
    {
    }

    public void AddDefenseData(OrvUnitDefenseData? data)
    {
    }

    public void AddSkillWeaponData(OrvSkillWeaponData? data)
    {
    }

    public void AddSkillExplodeData(OrvSkillExplodeData? data)
    {
    }

    public void AddSkillBuffData(OrvSkillBuffData? data)
    {
    }
}
