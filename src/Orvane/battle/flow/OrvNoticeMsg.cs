namespace Orvane;

/// <summary>A message that is about no single unit or skill: it bears the number of its kind.</summary>
public abstract class OrvNoticeMsg(OrvDefineDisMsgEnum kind) : IOrvMsgBase
{
    public void SetEntityUID(int uid)
    {
    }

    public int GetEntityUID() => (int)kind;

    public OrvDefineDisMsgEnum GetDisposeType() => kind;

    public bool EnableOverwirte() => true;
}
