using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;

namespace Client.Tests;

/// <summary>Takes one mail, from a client that switches to TLS and signs in first.</summary>
internal sealed class MailServer : IDisposable
{
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);

    public MailServer()
    {
        var request = new CertificateRequest("CN=127.0.0.1", ECDsa.Create(ECCurve.NamedCurves.nistP256), HashAlgorithmName.SHA256);
        Certificate = request.CreateSelfSigned(DateTimeOffset.UtcNow.AddDays(-1), DateTimeOffset.UtcNow.AddDays(1));
        listener.Start();
        Conversation = Task.Run(Serve);
    }

    public string Address => listener.LocalEndpoint.ToString()!;

    /// <summary>Nobody has signed it but itself.</summary>
    public X509Certificate2 Certificate { get; }

    /// <summary>All lines that came, once the client has hung up.</summary>
    public Task<List<string>> Conversation { get; }

    public void Dispose()
    {
        listener.Dispose();
        Certificate.Dispose();
    }

    private async Task<List<string>> Serve()
    {
        List<string> lines = [];
        using TcpClient client = await listener.AcceptTcpClientAsync();
        Stream stream = client.GetStream();
        try
        {
            await Talk(stream, "220 ready", lines);
            await using var secured = new SslStream(stream);
            await secured.AuthenticateAsServerAsync(Certificate);
            await Talk(secured, greeting: null, lines);
        }
        catch (Exception failure) when (failure is IOException or System.Security.Authentication.AuthenticationException)
        {
            // The client doesn't trust this server, which is its right.
        }
        return lines;
    }

    /// <summary>Until the client hangs up, or wants to go on with TLS.</summary>
    private static async Task Talk(Stream stream, string? greeting, List<string> lines)
    {
        // Unbuffered, so that nothing is read of the handshake that may follow.
        await using var writer = new StreamWriter(stream, Encoding.ASCII, leaveOpen: true) { NewLine = "\r\n", AutoFlush = true };
        if (greeting is not null)
            await writer.WriteLineAsync(greeting);
        bool isText = false;
        while (await ReadLine(stream) is { } line)
        {
            lines.Add(line);
            isText = line == "DATA" || (isText && line != ".");
            string? reply = line.Split(' ')[0] switch
            {
                "DATA" => "354 go on",
                _ when isText => null,
                "EHLO" => greeting is null ? "250 AUTH PLAIN" : "250 STARTTLS",
                "STARTTLS" => "220 go on",
                "AUTH" => "235 welcome",
                "QUIT" => "221 bye",
                _ => "250 fine",
            };
            if (reply is not null)
                await writer.WriteLineAsync(reply);
            if (line is "STARTTLS" or "QUIT")
                return;
        }
    }

    private static async Task<string?> ReadLine(Stream stream)
    {
        var line = new StringBuilder();
        byte[] next = new byte[1];
        while (await stream.ReadAsync(next) == 1)
        {
            if (next[0] == '\n')
                return line.ToString().TrimEnd('\r');
            line.Append((char)next[0]);
        }
        return null;
    }
}
