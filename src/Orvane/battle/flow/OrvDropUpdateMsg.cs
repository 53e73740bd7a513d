namespace Orvane.Player;

/// <summary>The player has been given something.</summary>
public class OrvDropUpdateMsg() : OrvNoticeMsg(OrvDefineDisMsgEnum.SDDM_DROP_UPDATE_MSG)
{
    public int currentBullet;
    public int currentEnergy;

    /// <summary>0 when it has nothing to do with the gift.</summary>
    public int maxPopulation;
}
