namespace Orvane.Player;

/// <summary>The player has spent bullets, or got new ones.</summary>
public class OrvPlayerUpdateMsg() : OrvNoticeMsg(OrvDefineDisMsgEnum.SDDM_PLAYER_UPDATE_MSG)
{
    public int currentBullet;
}
