using System.Net;

namespace Engine;

/// <summary>
/// One question to a web server. Routines can wait for it, other code asks <see cref="Wait.IsDone"/>; the answer comes
/// between two frames and can be read as long as somebody keeps it.
/// </summary>
public sealed class WebRequest : Wait, IDisposable
{
    /// <summary>Large files may take long, but something must always come.</summary>
    private static readonly TimeSpan longestSilence = TimeSpan.FromSeconds(30);

    private static readonly HttpClient client = new(new SocketsHttpHandler
    {
        AutomaticDecompression = DecompressionMethods.All,
        // A server that moves is found again in a game that runs for days.
        PooledConnectionLifetime = TimeSpan.FromMinutes(10),
    })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    private readonly CancellationTokenSource ending = new();
    private volatile float progress;
    private bool isDone;

    private WebRequest(HttpMethod method, string address, byte[]? body, Dictionary<string, string>? headers)
    {
        Url = address;
        if (!Uri.TryCreate(address, UriKind.Absolute, out Uri? uri) || uri.Scheme is not ("http" or "https"))
        {
            Finish([], $"\"{address}\" is no web address.");
            return;
        }
        var question = new HttpRequestMessage(method, uri);
        if (body is not null)
            question.Content = new ByteArrayContent(body);
        foreach ((string name, string value) in headers ?? [])
        {
            // Those that speak of the body stand apart from the others.
            if (!question.Headers.TryAddWithoutValidation(name, value) && question.Content is not null)
            {
                question.Content.Headers.Remove(name);
                question.Content.Headers.TryAddWithoutValidation(name, value);
            }
        }
        MainThreadQueue inbox = Game.MainThread;
        _ = Task.Run(async () =>
        {
            (byte[] bytes, string? error) = await Ask(question);
            inbox.Post(() => Finish(bytes, error));
        });
    }

    public string Url { get; }

    public override bool IsDone => isDone;

    /// <summary>How much of the answer has come, from 0 to 1.</summary>
    public float Progress => isDone ? 1 : progress;

    /// <summary>Why there is no good answer; none when there is, and while it is on its way.</summary>
    public string? Error { get; private set; }

    /// <summary>The answer; empty until it is there.</summary>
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

    public static WebRequest Get(string address) => new(HttpMethod.Get, address, null, null);

    /// <param name="headers">Those of a web form unless given.</param>
    public static WebRequest Post(string address, byte[] body, Dictionary<string, string>? headers = null) =>
        new(HttpMethod.Post, address, body, headers ?? FormHeaders());

    /// <summary>Gives up an answer that is still on its way. One that has come stays.</summary>
    public void Dispose() => ending.Cancel();

    private void Finish(byte[] bytes, string? error)
    {
        Bytes = bytes;
        Error = error;
        isDone = true;
    }

    private async Task<(byte[] Bytes, string? Error)> Ask(HttpRequestMessage question)
    {
        try
        {
            using HttpRequestMessage sent = question;
            using var silence = CancellationTokenSource.CreateLinkedTokenSource(ending.Token);
            silence.CancelAfter(longestSilence);
            using HttpResponseMessage answer = await client.SendAsync(sent, HttpCompletionOption.ResponseHeadersRead, silence.Token);
            byte[] bytes = await ReadAll(answer.Content, silence);
            return (bytes, answer.StatusCode < HttpStatusCode.BadRequest ? null : $"{(int)answer.StatusCode} {answer.ReasonPhrase}");
        }
        catch (OperationCanceledException)
        {
            return ([], ending.IsCancellationRequested ? "The request was given up." : "The server doesn't answer.");
        }
        catch (Exception failure)
        {
            return ([], failure.Message);
        }
    }

    private async Task<byte[]> ReadAll(HttpContent answer, CancellationTokenSource silence)
    {
        await using Stream stream = await answer.ReadAsStreamAsync(silence.Token);
        var bytes = new MemoryStream();
        var part = new byte[64 * 1024];
        int count;
        while ((count = await stream.ReadAsync(part, silence.Token)) > 0)
        {
            bytes.Write(part, 0, count);
            if (answer.Headers.ContentLength is { } length and > 0)
                progress = Math.Min(1, bytes.Length / (float)length);
            silence.CancelAfter(longestSilence);
        }
        return bytes.ToArray();
    }
}
