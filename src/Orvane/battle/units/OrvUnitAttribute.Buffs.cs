namespace Orvane.Unit;

/// <summary>The buffs on a unit.</summary>
public partial class OrvUnitAttribute
{
    private readonly List<BuffCache> mBuffCaches = [];

    /// <summary>Puts a buff on the unit, unless those of its type that it carries stand against it.</summary>
    public bool AddBuff(
        OrvSkillBuffData? data, float weaponAntiDefense, float attackWeaponCoef, int damageType, float inheritDamage,
        int inheritBuffLevel)
    {
        if (data is null)
            return false;
        BuffCache? cache = FindBuffs(data._wBuffType);
        if (cache is null)
            mBuffCaches.Add(cache = new BuffCache(data._wBuffType, mUnit));
        return cache.AddBuff(
            data, weaponAntiDefense, attackWeaponCoef, damageType, inheritDamage, inheritBuffLevel);
    }

    public void ClearBuff(int buff_type) => FindBuffs(buff_type)?.Clear();

    public void ClearAllBuff()
    {
        foreach (BuffCache cache in mBuffCaches)
            cache.Clear();
        mBuffCaches.Clear();
    }

    /// <summary>An ended buff goes back to its pool; it will be somebody else's.</summary>
    public void ForgetBuff(OrvSkillBuff buff, int type) => FindBuffs(type)?.Forget(buff);

    private BuffCache? FindBuffs(int type)
    {
        // A unit carries buffs of a few types at most.
        foreach (BuffCache cache in mBuffCaches)
        {
            if (cache.BuffType == type)
                return cache;
        }
        return null;
    }

    /// <summary>The buffs of one type.</summary>
    public class BuffCache(int type, OrvUnit unit)
    {
        private readonly List<OrvSkillBuff> mBuffs = [];

        public int BuffType => type;

        public bool AddBuff(
            OrvSkillBuffData data, float weaponAntiDefense, float attackWeaponCoef, int damageType,
            float inheritDamage, int inheritBuffLevel)
        {
            mBuffs.RemoveAll(buff => !buff.Enabled);
            switch ((SuperPoisitionMode)data._wSuperimposedMode)
            {
                case SuperPoisitionMode.SPM_Apply_Plurality:
                    foreach (OrvSkillBuff buff in mBuffs)
                        buff.ResetBuffTime();
                    if (data._wMaxPlurality != 0 && mBuffs.Count >= data._wMaxPlurality)
                        return false;
                    break;
                case SuperPoisitionMode.SPM_Single_Reset when mBuffs.Count > 0:
                    mBuffs[0].ResetBuffTime();
                    return true;
                case SuperPoisitionMode.SPM_Single when mBuffs.Count > 0:
                    return false;
                case SuperPoisitionMode.SPM_Single_Reset or SuperPoisitionMode.SPM_Single:
                    break;
                case SuperPoisitionMode.SPM_Single_Replace:
                    break;
                default:
                    return false;
            }

            OrvSkillBuff? added = unit.UnitMgr.GetRoot().SkillMgr.CreateBuff(
                data, unit, weaponAntiDefense, attackWeaponCoef, damageType, inheritDamage, inheritBuffLevel);
            if (added is null)
                return false;
            if (data._wSuperimposedMode == (int)SuperPoisitionMode.SPM_Single_Replace && mBuffs.Count > 0)
            {
                mBuffs[0].BuffDestroy();
                mBuffs[0] = added;
                return true;
            }
            mBuffs.Add(added);
            return true;
        }

        public void Forget(OrvSkillBuff buff) => mBuffs.Remove(buff);

        public void Clear()
        {
            foreach (OrvSkillBuff buff in mBuffs)
            {
                if (buff.Enabled)
                    buff.BuffDestroy();
            }
        }
    }
}
