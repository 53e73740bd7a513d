namespace Orvane;

/// <summary>A message from the simulation to its views. Its sender keeps it and refills it each tick.</summary>
public interface IOrvMsgBase
{
    void SetEntityUID(int uid);

    int GetEntityUID();

    OrvDefineDisMsgEnum GetDisposeType();

    bool EnableOverwirte();
}
