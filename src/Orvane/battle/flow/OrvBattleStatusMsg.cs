/*
 * Carries the battle's status; OrvBattle.SendStatus makes a fresh one for each sending.
 */
namespace Orvane.Battle;

public class OrvBattleStatusMsg() : OrvNoticeMsg(OrvDefineDisMsgEnum.SDDM_BATTLE_STATUS_MSG)
{
    public OrvBattleStatus status;
}
