using ProtoMsg;

namespace Orvane.Player;

/// <summary>A hero's skill. It can be cast once as much time has passed as the total says.</summary>
public class OrvSkillInfo
{
    /// <summary>Leaves the damage to the explosions; those of type 6 do none anyway.</summary>
    private const string NoGrowth = "NA";

    public HeroInfo heroInfo;
    public float totalCooldown;
    public float cooldown;

    /// <summary>The skill's own time; after the cast of another one, the total is a shorter one.</summary>
    public float maxCooldown;

    public float damage;
    public OrvGodSkillData skillData;

    public OrvSkillInfo(HeroInfo hero, OrvGodSkillData skill)
    {
        (heroInfo, skillData) = (hero, skill);
        SetCooldown(skill.cooldown);
        damage = DamageAt((int)hero.level);
    }

    /// <summary>The skill is ready, and will be again so long after a cast.</summary>
    public void SetCooldown(float seconds) => totalCooldown = cooldown = maxCooldown = seconds;

    /// <summary>The skill must wait from now on.</summary>
    public void Wait(float seconds) => (cooldown, totalCooldown) = (0, seconds);

    internal OrvPlayerInfoMsg.SkillInfo ToMsg() => new()
    {
        heroId = (int)heroInfo.baseid,
        heroStar = (int)heroInfo.star,
        totalCooldown = totalCooldown,
        cooldown = cooldown,
        skillDataId = (int)skillData.id,
        skillLevel = (int)(heroInfo.skill?.godSkill?.level ?? 0),
    };

    private float DamageAt(float level)
    {
        if (skillData.growValue == NoGrowth)
            return -1;
        float[] factors = new float[3];
        string[] pieces = (skillData.growValue ?? "").Split(';');
        if (pieces.Length != factors.Length)
        {
            DebugUtils.LogError($"The god skill {skillData.id} doesn't say how its damage grows: \"{skillData.growValue}\"");
            return 0;
        }
        for (int i = 0; i < factors.Length; i++)
            OrvRowText.Read(pieces[i], ref factors[i]);
        return factors[0] * level * level + factors[1] * level + factors[2];
    }
}
