namespace LocalServer;

/// <summary>What one connection means to the server. It is called under the server's lock.</summary>
internal interface ISession
{
    /// <summary>How long the client may now be silent.</summary>
    TimeSpan SilenceLimit { get; }

    /// <summary>An exception ends the connection.</summary>
    void Receive(MsgPackageData request);

    void OnClosed();
}
