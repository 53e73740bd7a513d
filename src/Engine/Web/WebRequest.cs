using System.Net;
using System.Net.Sockets;

namespace Engine;

/// <summary>
/// An HTTP request. Routines can wait for it, other code polls <see cref="Wait.IsDone"/>; the response arrives between two
/// frames and stays readable.
/// </summary>
public sealed class WebRequest : Wait, IDisposable
{
    /// <summary>The most that a response may hold after decompression, unless the caller expects more.</summary>
    public const long DefaultMaxBytes = 16 * 1024 * 1024;

    /// <summary>Large files may take long, but data must keep arriving.</summary>
    private static readonly TimeSpan longestSilence = TimeSpan.FromSeconds(30);

    /// <summary>The system's proxy can't reach this machine's loopback, and the framework would send it there all the same.</summary>
    private static readonly HttpClient webClient = CreateClient(useProxy: true), loopbackClient = CreateClient(useProxy: false);

    private readonly CancellationTokenSource cancellation = new();
    private readonly long maxBytes;
    private volatile float progress;
    private bool isDone;

    private WebRequest(HttpMethod method, string url, byte[]? body, Dictionary<string, string>? headers, long maxBytes)
    {
        Url = url;
        this.maxBytes = maxBytes;
        if (!Uri.TryCreate(url, UriKind.Absolute, out Uri? uri) || uri.Scheme is not ("http" or "https"))
        {
            Finish([], $"\"{url}\" is not an HTTP URL.");
            return;
        }
        var request = new HttpRequestMessage(method, uri);
        if (body is not null)
            request.Content = new ByteArrayContent(body);
        foreach ((string name, string value) in headers ?? [])
        {
            // Content headers have a collection of their own.
            if (!request.Headers.TryAddWithoutValidation(name, value) && request.Content is not null)
            {
                request.Content.Headers.Remove(name);
                request.Content.Headers.TryAddWithoutValidation(name, value);
            }
        }
        MainThreadQueue mainThread = Game.MainThread;
        _ = Task.Run(async () =>
        {
            (byte[] bytes, string? error) = await Send(request);
            mainThread.Post(() => Finish(bytes, error));
        });
    }

    public string Url { get; }

    public override bool IsDone => isDone;

    /// <summary>The download progress, from 0 to 1.</summary>
    public float Progress => isDone ? 1 : progress;

    /// <summary>Why the request failed; null on success and while it is pending.</summary>
    public string? Error { get; private set; }

    /// <summary>The response body; empty until it has arrived.</summary>
    public byte[] Bytes { get; private set; } = [];

    public string Text
    {
        get
        {
            using var reader = new StreamReader(new MemoryStream(Bytes));
            return reader.ReadToEnd();
        }
    }

    /// <summary>The headers of a web form, to be changed and given to <see cref="Post"/>.</summary>
    public static Dictionary<string, string> FormHeaders() => new() { ["Content-Type"] = "application/x-www-form-urlencoded" };

    /// <param name="maxBytes">A longer response fails the request.</param>
    public static WebRequest Get(string url, long maxBytes = DefaultMaxBytes) => new(HttpMethod.Get, url, null, null, maxBytes);

    /// <param name="headers">Those of a web form unless given.</param>
    public static WebRequest Post(string url, byte[] body, Dictionary<string, string>? headers = null) =>
        new(HttpMethod.Post, url, body, headers ?? FormHeaders(), DefaultMaxBytes);

    /// <summary>Cancels a pending request. A response that has arrived stays.</summary>
    public void Dispose() => cancellation.Cancel();

    private static HttpClient CreateClient(bool useProxy) => new(new SocketsHttpHandler
    {
        UseProxy = useProxy,
        Proxy = new CarefulProxy(),
        AutomaticDecompression = DecompressionMethods.All,
        // Renews DNS lookups in a game that runs for days.
        PooledConnectionLifetime = TimeSpan.FromMinutes(10),
        ConnectCallback = Connect,
    })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    /// <summary>Also called for redirects.</summary>
    private static async ValueTask<Stream> Connect(SocketsHttpConnectionContext context, CancellationToken cancellation)
    {
        DnsEndPoint target = context.DnsEndPoint;
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            await (IsProxy(target, context.InitialRequestMessage.RequestUri!)
                ? socket.ConnectAsync(target, cancellation).AsTask()
                : PrivateNetwork.Connect(socket, target.Host, target.Port, cancellation));
            return new NetworkStream(socket, ownsSocket: true);
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }

    /// <summary>The system's proxy is often on the player's network.</summary>
    private static bool IsProxy(DnsEndPoint target, Uri requested) =>
        !requested.IsLoopback && new CarefulProxy().GetProxy(requested) is { } proxy && (proxy.IdnHost, proxy.Port) == (target.Host, target.Port);

    private void Finish(byte[] bytes, string? error)
    {
        Bytes = bytes;
        Error = error;
        isDone = true;
    }

    private async Task<(byte[] Bytes, string? Error)> Send(HttpRequestMessage request)
    {
        try
        {
            using HttpRequestMessage sent = request;
            using var silence = CancellationTokenSource.CreateLinkedTokenSource(cancellation.Token);
            silence.CancelAfter(longestSilence);
            HttpClient client = sent.RequestUri!.IsLoopback ? loopbackClient : webClient;
            using HttpResponseMessage response = await client.SendAsync(sent, HttpCompletionOption.ResponseHeadersRead, silence.Token);
            byte[] bytes = await ReadAll(response.Content, silence);
            return (bytes, response.StatusCode < HttpStatusCode.BadRequest ? null : $"{(int)response.StatusCode} {response.ReasonPhrase}");
        }
        catch (OperationCanceledException)
        {
            return ([], cancellation.IsCancellationRequested ? "The request was cancelled." : "The server doesn't respond.");
        }
        catch (Exception failure)
        {
            return ([], failure.Message);
        }
    }

    private async Task<byte[]> ReadAll(HttpContent response, CancellationTokenSource silence)
    {
        await using Stream stream = await response.ReadAsStreamAsync(silence.Token);
        var bytes = new MemoryStream();
        var buffer = new byte[64 * 1024];
        int count;
        while ((count = await stream.ReadAsync(buffer, silence.Token)) > 0)
        {
            if (bytes.Length + count > maxBytes)
                throw new InvalidDataException($"The response is longer than {maxBytes} bytes.");
            bytes.Write(buffer, 0, count);
            if (response.Headers.ContentLength is { } length and > 0)
                progress = Math.Min(1, bytes.Length / (float)length);
            silence.CancelAfter(longestSilence);
        }
        return bytes.ToArray();
    }

    /// <summary>
    /// The system's proxy, which isn't asked for the player's own network: it would lead there. Without it, the connection is refused.
    /// </summary>
    private sealed class CarefulProxy : IWebProxy
    {
        public ICredentials? Credentials
        {
            get => HttpClient.DefaultProxy.Credentials;
            set => throw new NotSupportedException();
        }

        /// <summary>Also called for redirects.</summary>
        public Uri? GetProxy(Uri destination) =>
            HttpClient.DefaultProxy.GetProxy(destination) is { } proxy && !PrivateNetwork.IsTooNear(destination) ? proxy : null;

        public bool IsBypassed(Uri host) => GetProxy(host) is null;
    }
}
