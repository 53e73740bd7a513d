public partial class GameSetting
{
    public delegate void NoticeSaveOptionsCallBake();

    /// <summary>
    /// Each value indexes SaveFileNames and mHasRecord, so a new one goes before eCount, with its
    /// file name at the same position.
    /// </summary>
    public enum ESavingType
    {
        ePlayerData,
        eOptions,
        eBattle,
        eGuide,
        eCount,
    }

    public class OptionData
    {
        public string? mExeVersion;
        public string? mResVersion;
        public int mGameSpeedLevel;
        /// <summary>
        /// When loaded, anything but a readable "false" counts as on, even a missing entry.
        /// </summary>
        public bool mSoundSetting = true;
        public bool mMusicSetting = true;
        public int mQualityLevel = 1;

        /// <summary>A name of <see cref="TextManager.LANGUAGE"/>.</summary>
        public string? mLanguage;
    }
}
