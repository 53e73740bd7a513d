namespace Orvane.Player;

/// <summary>A hero's skill was cast: which skills are to be had now, and when.</summary>
public class OrvCastSkillMsg() : OrvNoticeMsg(OrvDefineDisMsgEnum.SDDM_CAST_SKILL_MSG)
{
    /// <summary>The slot that was cast from.</summary>
    public int castIndex;

    public int currentEnergy;

    /// <summary>One for each slot, in their order.</summary>
    public List<SkillUpdateInfo> updateInfoList = [];

    public class SkillUpdateInfo
    {
        public int skillIndex;
        public float cooldown;
        public float totalCooldown;
    }
}
