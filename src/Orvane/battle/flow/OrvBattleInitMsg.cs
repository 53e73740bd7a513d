namespace Orvane.Battle;

/// <summary>Battle and player have been described: the views can begin.</summary>
public class OrvBattleInitMsg() : OrvNoticeMsg(OrvDefineDisMsgEnum.SDDM_BATTLE_INIT_MSG);
