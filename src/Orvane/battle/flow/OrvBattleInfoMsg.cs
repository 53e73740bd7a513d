namespace Orvane.Battle;

/// <summary>What battle it is, and how long it lasts.</summary>
public class OrvBattleInfoMsg() : OrvNoticeMsg(OrvDefineDisMsgEnum.SDDM_BATTLE_INFO_MSG)
{
    public int leftSecond;
    public int battleDataId;
    public OrvBattleStatus status;
}
