/*
 * Carries a guide's id and target position from OrvEA_ActiveGuide, which leaves the position alone
 * without a unit.
 */
namespace Orvane;

/// <summary>Starts a part of the tutorial.</summary>
public class OrvLevelGuideMsg() : OrvNoticeMsg(OrvDefineDisMsgEnum.SDDM_ACTIVE_GUIDE_MSG)
{
    public readonly Command mCommand = new();

    public class Command
    {
        public int guideGroupId;
        public float tartPosX;
        public float tartPosY;
        public float tartPosZ;
    }
}
