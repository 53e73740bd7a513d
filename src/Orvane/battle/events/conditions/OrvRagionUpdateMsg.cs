namespace Orvane;

/// <summary>A region of the level's scene changes.</summary>
public class OrvRagionUpdateMsg() : OrvNoticeMsg(OrvDefineDisMsgEnum.SDDM_RAGION_UPDATE_MSG)
{
    public readonly Command mCommand = new();

    public class Command
    {
        public string RagionUpdateName = "";
        public bool RagionUpdateFlag;
    }
}
