namespace Orvane;

/// <summary>Keeps the player from moving the view, or lets go again.</summary>
public class OrvLockStatusMsg() : OrvNoticeMsg(OrvDefineDisMsgEnum.SDDM_SCREENLOCAK_MSG)
{
    public OrvLockStatus status;
}
