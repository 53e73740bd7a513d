namespace Orvane;

/// <summary>Gathers messages until they are handed over.</summary>
public class OrvCollDatCenter
{
    private readonly OrvMsgSteam mSteam = new();

    public OrvMsgSteam Steam => mSteam;

    public void Collect(IOrvMsgBase msg) => mSteam.AddMsg(msg);

    public void ClearCollect() => mSteam.Clear();

    public void Destroy() => mSteam.Destroy();
}
