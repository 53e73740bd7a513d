namespace Orvane.Unit;

/// <summary>The buffs on a unit. Those of one type stand in one another's way.</summary>
public partial class OrvUnitAttribute
{
    private readonly List<(int Type, OrvSkillBuff Buff)> mBuffs = new(4);

    /// <summary>Puts a buff on the unit, unless those of its type that it carries stand against it.</summary>
    public bool AddBuff(
        OrvSkillBuffData? data, float weaponAntiDefense, float attackWeaponCoef, int damageType, float inheritDamage,
        int inheritBuffLevel)
    {
        if (data is null)
            return false;
        mBuffs.RemoveAll(entry => !entry.Buff.Enabled);
        int type = data._wBuffType, first = FindBuff(type);
        switch ((SuperPoisitionMode)data._wSuperimposedMode)
        {
            case SuperPoisitionMode.SPM_Apply_Plurality:
                if (RestartBuffs(type) >= data._wMaxPlurality && data._wMaxPlurality != 0)
                    return false;
                break;
            case SuperPoisitionMode.SPM_Single_Reset when first >= 0:
                mBuffs[first].Buff.ResetBuffTime();
                return true;
            case SuperPoisitionMode.SPM_Single when first >= 0:
                return false;
            case SuperPoisitionMode.SPM_Single_Reset:
            case SuperPoisitionMode.SPM_Single:
            case SuperPoisitionMode.SPM_Single_Replace:
                break;
            default:
                return false;
        }

        OrvSkillBuff? added = mRoot.SkillMgr.CreateBuff(
            data, mUnit, weaponAntiDefense, attackWeaponCoef, damageType, inheritDamage, inheritBuffLevel);
        if (added is null)
            return false;
        if (first >= 0 && data._wSuperimposedMode == (int)SuperPoisitionMode.SPM_Single_Replace)
        {
            mBuffs[first].Buff.BuffDestroy();
            mBuffs[first] = (type, added);
        }
        else
        {
            mBuffs.Add((type, added));
        }
        return true;
    }

    public void ClearBuff(int buff_type)
    {
        foreach ((int type, OrvSkillBuff buff) in mBuffs)
        {
            if (type == buff_type && buff.Enabled)
                buff.BuffDestroy();
        }
    }

    public void ClearAllBuff()
    {
        foreach ((_, OrvSkillBuff buff) in mBuffs)
        {
            if (buff.Enabled)
                buff.BuffDestroy();
        }
        mBuffs.Clear();
    }

    /// <summary>An ended buff goes back to its pool; it will be somebody else's.</summary>
    public void ForgetBuff(OrvSkillBuff ended)
    {
        for (int i = mBuffs.Count - 1; i >= 0; i--)
        {
            if (mBuffs[i].Buff == ended)
                mBuffs.RemoveAt(i);
        }
    }

    private int FindBuff(int type)
    {
        for (int i = 0; i < mBuffs.Count; i++)
        {
            if (mBuffs[i].Type == type)
                return i;
        }
        return -1;
    }

    /// <returns>How many buffs of the type there are.</returns>
    private int RestartBuffs(int buff_type)
    {
        int count = 0;
        foreach ((int type, OrvSkillBuff buff) in mBuffs)
        {
            if (type != buff_type)
                continue;
            buff.ResetBuffTime();
            count++;
        }
        return count;
    }
}
