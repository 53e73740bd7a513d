namespace Orvane;

/// <summary>The battle is over.</summary>
public class OrvGlobalLevelMsg() : OrvNoticeMsg(OrvDefineDisMsgEnum.SDDM_GAMEOVER_MSG)
{
    public readonly Command mCommand = new();

    /// <summary>For the local player.</summary>
    public enum GameResoult
    {
        GOERESULT_WIN,
        GOERESULT_LOSE,
    }

    public enum GameOver_Type
    {
        GOTYPE_EMPTY,
        GOTYPE_TIMESOUT,
        GOTYPE_KILL,
    }

    public class Command
    {
        public GameResoult cmdGameOver;

        /// <summary>Why it is over; battles against a level don't say.</summary>
        public GameOver_Type cmdGOType;
    }
}
