namespace Orvane;

/// <summary>What the simulation tells its views. The part that made a message keeps it and fills it anew each tick.</summary>
public interface IOrvMsgBase
{
    void SetEntityUID(int uid);

    int GetEntityUID();

    OrvDefineDisMsgEnum GetDisposeType();

    bool EnableOverwirte();
}
