namespace Orvane;

/// <summary>Gathers messages until they are handed over.</summary>
public class OrvCollDatCenter
{
    private OrvMsgSteam mSteam = new();

    /// <summary>The messages that are being read; empty otherwise.</summary>
    private OrvMsgSteam told = new();

    public OrvMsgSteam Steam => mSteam;

    public void Collect(IOrvMsgBase msg) => mSteam.AddMsg(msg);

    public void ClearCollect() => mSteam.Clear();

    /// <summary>
    /// Has all messages read. What the readers cause meanwhile waits for the next time: a script that acts on each message of a
    /// kind would otherwise get another one for it, without end.
    /// </summary>
    public void HandOver(IOrvMsgDispose? reader)
    {
        (mSteam, told) = (told, mSteam);
        try
        {
            reader?.DisposeMsg(told);
        }
        finally
        {
            told.Clear();
        }
    }

    public void Destroy()
    {
        mSteam.Destroy();
        told.Destroy();
    }
}
