namespace Orvane;

/// <summary>Tells the player what the level has to say.</summary>
public class OrvLevelHintMsg : IOrvMsgBase
{
    public readonly Command mCommand = new();

    public void SetEntityUID(int uid)
    {
    }

    public int GetEntityUID() => (int)GetDisposeType();

    public OrvDefineDisMsgEnum GetDisposeType() => OrvDefineDisMsgEnum.SDDM_ACTIVE_BATTLEHINT_MSG;

    public bool EnableOverwirte() => true;

    public class Command
    {
        /// <summary>The text, or its key.</summary>
        public string battleHint = "";
    }
}
