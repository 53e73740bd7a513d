namespace Orvane;

/// <summary>Units will come from a position, or no longer do.</summary>
public class OrvProductionStartMsg() : OrvNoticeMsg(OrvDefineDisMsgEnum.SDDM_PRODUCTION_START_MSG)
{
    public readonly Command mCommand = new();

    public class Command
    {
        public float tartPosX;
        public float tartPosY;
        public float tartPosZ;

        /// <summary>Seconds until the first.</summary>
        public float timeSpan;

        /// <summary>As the level says, whatever side the local player is on.</summary>
        public long teamId;

        /// <summary>The event's.</summary>
        public long id;

        /// <summary>False: the event was disabled, and only its id is given.</summary>
        public bool active;
    }
}
