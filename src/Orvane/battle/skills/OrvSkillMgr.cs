using Engine;

namespace Orvane;

/// <summary>The battle's shots, explosions and buffs.</summary>
public class OrvSkillMgr : OrvManager, IOrvEntityMgr
{
    public OrvCollectorMgr? CollectorMgr => mRoot.GetMgr<OrvCollectorMgr>();

    public IOrvAITypeSearcher? GetSearcher() => throw new NotImplementedException();

    public OrvEntity? CreateEntity(int en_id, object[] paras) => throw new NotImplementedException();

    public int GetValidUID() => throw new NotImplementedException();

    public OrvRoot GetRoot() => mRoot;

    public OrvSkill CreateSkill(int en_id, OrvSkill.skillParam param) => throw new NotImplementedException();

    /// <summary>An explosion of a unit.</summary>
    public OrvSkillExplode? CreateExplode(
        int id, Vector3 pos, OrvUnit originator, float weaponAntiDefense, float attackWeaponCoef, int damageType,
        float inheritDamage, int inheritBuffLevel) => throw new NotImplementedException();

    /// <summary>An explosion that no unit made, for a team.</summary>
    public OrvSkillExplode? CreateExplode(
        int id, Vector3 pos, Vector3 dir, int team_id, float weaponAntiDefense, float attackWeaponCoef, int damageType,
        float inheritDamage, float subjoinTime, int inheritBuffLevel = -1) => throw new NotImplementedException();

    /// <summary>The command for an explosion, which isn't made yet.</summary>
    public OrvRecordMgr.RedCommand CreateExplode2RedCmd(
        int castSkill, int id, Vector3 pos, Vector3 dir, int team_id, float weaponAntiDefense, float attackWeaponCoef,
        int damageType, float inheritDamage, float subjoinTime) => throw new NotImplementedException();

    /// <summary>Puts a buff on a unit; the unit's attribute asks for it.</summary>
    public OrvSkillBuff? CreateBuff(
        OrvSkillBuffData data, OrvUnit unit, float weaponAntiDefense, float attackWeaponCoef, int damageType,
        float inheritDamage, int inheritBuffLevel) => throw new NotImplementedException();

    /// <summary>Asks a unit to take a buff. The buff's type, or -1 when it is refused.</summary>
    public int CreateBuff(
        int id, OrvUnit target, float weaponAntiDefense, float attackWeaponCoef, int damageType, float inheritDamage,
        int inheritBuffLevel)
    {
        OrvSkillBuffData? data = GetBuffData(id);
        bool isTaken = target.UnitAttribute.AddBuff(
            data, weaponAntiDefense, attackWeaponCoef, damageType, inheritDamage, inheritBuffLevel);
        return isTaken ? data!._wBuffType : -1;
    }

    public OrvSkillExplodeData? GetExplodeData(int id) => mRoot.TableMgr.GetTable<OrvSkillExplodeData>()?.GetData(id);

    public OrvSkillBuffData? GetBuffData(int id) => mRoot.TableMgr.GetTable<OrvSkillBuffData>()?.GetData(id);

    /// <summary>How much a type of damage does to a type of armour.</summary>
    public fInt GetCoef(int weapontype, int defensetype) => throw new NotImplementedException();

    public void DestroyEntity(OrvSkill? skill) => throw new NotImplementedException();
}
