namespace Orvane.Battle;

/// <summary>Another second has passed.</summary>
public class OrvBattleUpdateMsg() : OrvNoticeMsg(OrvDefineDisMsgEnum.SDDM_BATTLE_UPDATE_MSG)
{
    public int leftSecond;
}
