namespace Orvane.SLGPVP;

/// <summary>What all skills of one skill round together do to a phalanx.</summary>
public class OrvSLGSkillPhalanxResult(OrvSLGPhalanx phalanx)
{
    /// <summary>Damage above 0, a shield below.</summary>
    public long hp;

    public float attack_percent;
    public float attack_value;
    public bool changeAttack;
    public float armor_percent;
    public float armor_value;

    /// <summary>Even a change by 0 puts the armour of all soldiers together in force.</summary>
    public bool changeArmor;

    public OrvSLGPhalanx Phalanx => phalanx;

    public void Reset()
    {
        hp = 0;
        attack_percent = attack_value = armor_percent = armor_value = 0;
        changeAttack = changeArmor = false;
    }

    /// <summary>Adds to attack or armour; other kinds change neither.</summary>
    public void Change(OrvSLGSkillValueType type, float amount)
    {
        switch (type)
        {
            case OrvSLGSkillValueType.SSSVT_ATTACK_VALUE:
                attack_value += amount;
                changeAttack = true;
                break;
            case OrvSLGSkillValueType.SSSVT_ATTACK_PERCENT:
                attack_percent += amount;
                changeAttack = true;
                break;
            case OrvSLGSkillValueType.SSSVT_ARMOR_VALUE:
                armor_value += amount;
                changeArmor = true;
                break;
            case OrvSLGSkillValueType.SSSVT_ARMOR_PERCENT:
                armor_percent += amount;
                changeArmor = true;
                break;
        }
    }

    /// <summary>Applies damage or shield.</summary>
    public void AccountHp()
    {
        if (hp <= 0)
            phalanx.AddSkillHP(-hp);
        else
            phalanx.CurHP -= OrvSLGCamp.AdjustHurt(phalanx, hp);
    }

    /// <summary>Puts changed attack and armour in force until the next skill round.</summary>
    public void AccountAD()
    {
        phalanx.SkillAttack = changeAttack
            ? Math.Max(1, attack_value + phalanx.Attack * (attack_percent + 1))
            : OrvSLGPhalanx.NoSkill;
        phalanx.SkillArmor = changeArmor
            ? Math.Max(0, armor_value + phalanx.Armor * (armor_percent + 1))
            : OrvSLGPhalanx.NoSkill;
    }
}
