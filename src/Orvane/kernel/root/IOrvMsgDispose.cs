namespace Orvane;

/// <summary>Takes the messages of a tick.</summary>
public interface IOrvMsgDispose
{
    void DisposeMsg(OrvMsgSteam? stream);
}
