using System.Net;
using System.Net.Sockets;

namespace LocalServer;

/// <summary>Serves files over HTTP on a free loopback port.</summary>
public sealed class WebHost : IDisposable
{
    private const int MostAttempts = 20;

    private readonly HttpListener listener;
    private readonly Func<string, byte[]?> findFile;

    /// <param name="findFile">Gets a path without its first slash, on any thread; null means that there is no such file.</param>
    public WebHost(Func<string, byte[]?> findFile)
    {
        this.findFile = findFile;
        listener = Listen();
        Address = listener.Prefixes.Single();
        _ = Task.Run(AcceptAll);
    }

    /// <summary>Ends with a slash.</summary>
    public string Address { get; }

    public void Dispose() => listener.Close();

    /// <summary>An HTTP listener can't choose a port itself, and another process may take the one that was found free.</summary>
    private static HttpListener Listen()
    {
        for (int attempt = 1; ; attempt++)
        {
            var listener = new HttpListener { Prefixes = { $"http://{IPAddress.Loopback}:{FindFreePort()}/" } };
            try
            {
                listener.Start();
                return listener;
            }
            catch (HttpListenerException) when (attempt < MostAttempts)
            {
                listener.Close();
            }
        }
    }

    private static int FindFreePort()
    {
        using var probe = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        probe.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        return ((IPEndPoint)probe.LocalEndPoint!).Port;
    }

    private async Task AcceptAll()
    {
        try
        {
            while (true)
                _ = Respond(await listener.GetContextAsync());
        }
        catch (Exception failure) when (failure is HttpListenerException or InvalidOperationException)
        {
            // The listener was closed.
        }
    }

    private async Task Respond(HttpListenerContext context)
    {
        HttpListenerResponse response = context.Response;
        try
        {
            byte[]? file = findFile(Uri.UnescapeDataString(context.Request.Url!.AbsolutePath[1..]));
            response.StatusCode = (int)(file is null ? HttpStatusCode.NotFound : HttpStatusCode.OK);
            response.KeepAlive = false;
            response.ContentLength64 = file?.Length ?? 0;
            await response.OutputStream.WriteAsync(file);
            response.Close();
        }
        catch (Exception failure)
            when (failure is HttpListenerException or IOException or UnauthorizedAccessException or ObjectDisposedException)
        {
            response.Abort();
        }
    }
}
