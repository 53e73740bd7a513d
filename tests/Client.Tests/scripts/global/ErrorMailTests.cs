/*
 * Sends error reports through PlatformUtils.SendEmail to a MailServer on this machine and reads
 * what arrived from its Conversation. Host, mailbox and password reach the client through
 * environment variables, which the constructor sets and Dispose removes. One test accepts the
 * server's self-signed certificate and checks the whole mail; the other leaves it untrusted and
 * checks that the talk ends before anything private is sent.
 */
using System.Text;
using MailKit.Net.Smtp;
using MailKit.Security;
using MimeKit;

namespace Client.Tests;

public sealed class ErrorMailTests : ClientTest
{
    private const string Address = "team@game.example", Password = "pass-5";

    /// <summary>
    /// The order matters: Configure pairs these names with its values by position.
    /// </summary>
    private static readonly string[] settings = ["TARSK_ERROR_MAIL_HOST", "TARSK_ERROR_MAIL_ADDRESS", "TARSK_ERROR_MAIL_PASSWORD"];

    private readonly MailServer server = new();

    public ErrorMailTests() => Configure(server.Address, Address, Password);

    [Fact]
    public async Task AnErrorIsMailedFromTheTeamsMailboxToItself()
    {
        using var client = new SmtpClient { CheckCertificateRevocation = false };
        // The certificate is self-signed and would fail the usual check, so exactly this one is
        // accepted.
        client.ServerCertificateValidationCallback = (_, certificate, _, _) => server.Certificate.Equals(certificate);
        PlatformUtils.SendEmail("The wheel fell off.\nThen the other.", client);

        // This completes once the client has quit or hung up, so the sending has to come first.
        List<string> lines = await server.Conversation;
        string login = Assert.Single(lines, static line => line.StartsWith("AUTH PLAIN "));
        // PLAIN packs three parts into one Base64 word, parted by zero characters; the first, an
        // identity to act for, is left empty.
        Assert.Equal($"\0{Address}\0{Password}", Encoding.UTF8.GetString(Convert.FromBase64String(login.Split(' ')[2])));
        string mail = string.Join("\r\n", lines[(lines.IndexOf("DATA") + 1)..lines.IndexOf(".")]);
        using MimeMessage message = MimeMessage.Load(new MemoryStream(Encoding.ASCII.GetBytes(mail)));
        Assert.Equal((Address, Address, "Test Mail"), (message.From.ToString(), message.To.ToString(), message.Subject));
        Assert.Equal(
            $"""
            tarsk error report: 
            build ver: {GameVersion.BUILD} exe ver:{GameVersion.EXE}
            deveice:{Account.GetDeviceName()} systeminfo: {Account.GetSystemInfo()}
            error :  The wheel fell off.
            Then the other.
            """,
            message.TextBody!.ReplaceLineEndings("\n").TrimEnd());
    }

    [Fact]
    public async Task AServerWithoutAValidCertificateLearnsNeitherPasswordNorError()
    {
        Assert.Throws<SslHandshakeException>(static () => PlatformUtils.SendEmail("secret"));
        // STARTTLS is the last readable line, so neither the sign-in nor the mail followed.
        Assert.Equal("STARTTLS", (await server.Conversation)[^1]);
    }

    public override void Dispose()
    {
        // Environment variables belong to the whole process and would reach later tests; null
        // removes them.
        Configure(null, null, null);
        server.Dispose();
        base.Dispose();
    }

    private static void Configure(params string?[] values)
    {
        foreach ((string name, string? value) in settings.Zip(values))
            Environment.SetEnvironmentVariable(name, value);
    }
}
