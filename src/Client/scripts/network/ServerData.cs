/// <summary>A login server, as the list names it.</summary>
public class ServerData
{
    public string mServerIp = "", mServerPort = "";

    /// <summary>The name of the server's country.</summary>
    public string mServerName = "";

    /// <summary>The number of the server's country; 0 when the list names none.</summary>
    public int mServerOrder;
}
