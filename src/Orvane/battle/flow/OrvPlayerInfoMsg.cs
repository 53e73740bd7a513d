/*
 * Carries a full snapshot of the player's battle values, which SendPlayerInfo in OrvPlayer refills
 * in one reused instance before each sending.
 */
namespace Orvane.Player;

/// <summary>Everything that the player has in a battle.</summary>
public class OrvPlayerInfoMsg() : OrvNoticeMsg(OrvDefineDisMsgEnum.SDDM_PLAYER_INFO_MSG)
{
    /// <summary>
    /// Whole bullets only: 7.9 in playerInfo is sent as 7.
    /// </summary>
    public int currentBullet;
    public int currentEnergy;
    public int currentPopulation;
    public int maxPopulation;
    public List<ArmyInfo> armyInfoList = [];
    public List<SkillInfo> skillInfoList = [];

    public class ArmyInfo
    {
        public float totalCooldown;
        public float cooldown;
        public int groupDataId;
        public int unitDataId;
    }

    public class SkillInfo
    {
        public int heroId;
        public int heroStar;
        public float totalCooldown;
        public float cooldown;
        public int skillDataId;
        public int skillLevel;
    }
}
