namespace Orvane;

/// <summary>A level's hint for the player.</summary>
public class OrvLevelHintMsg() : OrvNoticeMsg(OrvDefineDisMsgEnum.SDDM_ACTIVE_BATTLEHINT_MSG)
{
    public readonly Command mCommand = new();

    public class Command
    {
        /// <summary>The text, or its key.</summary>
        public string battleHint = "";
    }
}
