/*
 * Keeps a unit's buffs in one cache per type and decides whether a new one may join them. AddBuff
 * finds or creates the cache, which applies the mode of the new buff's row and has the skill
 * manager create the buff. Ended buffs may stay listed until the next AddBuff on their cache
 * sweeps them out or ForgetBuff removes them. Caches and buffs are pooled, so references must be
 * dropped when they are released.
 */
namespace Orvane.Unit;

/// <summary>The buffs on a unit. Those of one type stand in one another's way.</summary>
public partial class OrvUnitAttribute
{
    /// <summary>One for each type of buff that the unit has carried.</summary>
    public readonly List<BuffCache> mBuffCaches = new(4);

    /// <summary>Puts a buff on the unit, unless those of its type that it carries stand against it.</summary>
    public bool AddBuff(
        OrvSkillBuffData? data, float weaponAntiDefense, float attackWeaponCoef, int damageType, float inheritDamage,
        int inheritBuffLevel)
    {
        if (data is null || mUnit is null)
            return false;
        // The new cache stays with the unit even if the buff is then refused.
        BuffCache cache = FindBuffCache(data._wBuffType) ?? AddBuffCache(data._wBuffType);
        return cache.AddBuff(data, weaponAntiDefense, attackWeaponCoef, damageType, inheritDamage, inheritBuffLevel);
    }

    /// <summary>
    /// Ends the buffs but keeps the cache for later ones. ExitShieldState removes the cover's buff
    /// this way.
    /// </summary>
    public void ClearBuff(int buff_type) => FindBuffCache(buff_type)?.DestroyBuffs();

    public void ClearAllBuff()
    {
        foreach (BuffCache cache in mBuffCaches)
            cache.DestroyBuffs();
        ReleaseBuffCaches();
    }

    /// <summary>An ended buff goes back to its pool; it will be reused.</summary>
    public void ForgetBuff(OrvSkillBuff ended)
    {
        // A reused object left in a list would make this unit count, restart or destroy a buff
        // that is no longer its own.
        foreach (BuffCache cache in mBuffCaches)
            cache.mBuffs.Remove(ended);
    }

    private BuffCache? FindBuffCache(int type)
    {
        foreach (BuffCache cache in mBuffCaches)
        {
            if (cache.BuffType == type)
                return cache;
        }
        return null;
    }

    private BuffCache AddBuffCache(int type)
    {
        // Type and unit must be set on each claim, since a pooled cache may have served another
        // unit.
        BuffCache cache = ObjectPool<BuffCache>.Claim();
        (cache.BuffType, cache.mUnit) = (type, mUnit);
        mBuffCaches.Add(cache);
        return cache;
    }

    private void ReleaseBuffCaches()
    {
        foreach (BuffCache cache in mBuffCaches)
            ObjectPool<BuffCache>.Release(cache);
        // The unit must let go of released caches, which may be claimed for others.
        mBuffCaches.Clear();
    }

    /// <summary>A unit's buffs of one type.</summary>
    public class BuffCache : IAstarPooledObject
    {
        public int BuffType;
        public readonly List<OrvSkillBuff> mBuffs = new(4);
        public OrvUnit mUnit = null!;

        /// <summary>Stacks, restarts, refuses or replaces, as the new buff's row says.</summary>
        public bool AddBuff(
            OrvSkillBuffData data, float weaponAntiDefense, float attackWeaponCoef, int damageType, float inheritDamage,
            int inheritBuffLevel)
        {
            // Ended buffs go first, or they would count towards the limit and block the single
            // modes.
            mBuffs.RemoveAll(buff => !buff.Enabled);
            var mode = (SuperPoisitionMode)data._wSuperimposedMode;
            switch (mode)
            {
                case SuperPoisitionMode.SPM_Apply_Plurality:
                    // Those carried start their time again even if the new one is refused. With a
                    // limit of 3 and three carried, all three restart and the result is false; a
                    // limit of 0 means none.
                    mBuffs.ForEach(buff => buff.ResetBuffTime());
                    if (data._wMaxPlurality != 0 && mBuffs.Count >= data._wMaxPlurality)
                        return false;
                    break;
                case SuperPoisitionMode.SPM_Single_Reset when mBuffs.Count > 0:
                    // The carried buff goes on with its own values; those passed in are not used,
                    // yet the call counts as a success.
                    mBuffs[0].ResetBuffTime();
                    return true;
                case SuperPoisitionMode.SPM_Single when mBuffs.Count > 0:
                    return false;
                case SuperPoisitionMode.SPM_Single_Reset:
                case SuperPoisitionMode.SPM_Single:
                case SuperPoisitionMode.SPM_Single_Replace:
                    break;
                default:
                    return false;
            }

            OrvSkillBuff? added = mUnit.UnitMgr.GetRoot().SkillMgr.CreateBuff(
                data, mUnit, weaponAntiDefense, attackWeaponCoef, damageType, inheritDamage, inheritBuffLevel);
            // Checked before the replacement, so that a failed creation leaves the old buff in
            // force.
            if (added is null)
                return false;
            if (mode == SuperPoisitionMode.SPM_Single_Replace && mBuffs.Count > 0)
            {
                mBuffs[0].BuffDestroy();
                mBuffs[0] = added;
            }
            else
            {
                mBuffs.Add(added);
            }
            return true;
        }

        public void DestroyBuffs()
        {
            // Changing mBuffs during this loop would make it throw, so BuffDestroy must not lead
            // to ForgetBuff or AddBuff on this cache before it returns.
            foreach (OrvSkillBuff buff in mBuffs)
            {
                if (buff.Enabled)
                    buff.BuffDestroy();
            }
        }

        public void OnEnterPool()
        {
            mBuffs.Clear();
            mUnit = null!;
        }
    }
}
