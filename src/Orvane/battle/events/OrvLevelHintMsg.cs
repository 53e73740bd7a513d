namespace Orvane;

/// <summary>Tells the player what the level has to say.</summary>
public class OrvLevelHintMsg() : OrvNoticeMsg(OrvDefineDisMsgEnum.SDDM_ACTIVE_BATTLEHINT_MSG)
{
    public readonly Command mCommand = new();

    public class Command
    {
        /// <summary>The text, or its key.</summary>
        public string battleHint = "";
    }
}
