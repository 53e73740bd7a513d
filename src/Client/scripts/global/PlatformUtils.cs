using System.Globalization;
using MailKit.Net.Smtp;
using MailKit.Security;
using MimeKit;

/// <summary>What the client asks of the machine that it runs on.</summary>
public static class PlatformUtils
{
    private const int MailPort = 25;

    /// <summary>Where the player's saves lie.</summary>
    public static string SAVE_PATH => field ??= GetPath();

    /// <summary>Chooses the folder for saves and creates it. If that fails, each save reports its own error.</summary>
    public static string GetPath()
    {
        string path = Game.Folders.Data + "/Saves";
        if (!Directory.Exists(path))
            TryCreatePath(path);
        return path;
    }

    /// <summary>Creates a folder with its parents.</summary>
    /// <returns>Whether it exists afterwards.</returns>
    public static bool TryCreatePath(string path)
    {
        try
        {
            bool exists = Directory.CreateDirectory(path).Exists;
            Log.Info($"Android Path Try: {(exists ? "SUC" : "FAIL")}! :{path}");
            return exists;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error(failure.Message);
            return false;
        }
    }

    /// <summary>Identifies this installation; servers only compare it with itself.</summary>
    public static string GetUniqueIdentifier() => Game.Machine.Id;

    public static int GetPlatformType() => 0;

    public static string GetDeviceNameByDeviceType(int dtype) => "android";

    /// <summary>
    /// Mails an error to the team. The caller waits until the mail server has it; what goes wrong is thrown.
    /// </summary>
    public static void SendEmail(string elog)
    {
        using var client = new SmtpClient();
        SendEmail(elog, client);
    }

    /// <param name="client">It decides which certificates are valid.</param>
    internal static void SendEmail(string elog, SmtpClient client)
    {
        string[] host = BuildSettings.ErrorMailHost.Split(':');
        int port = host.Length > 1 ? int.Parse(host[1], CultureInfo.InvariantCulture) : MailPort;
        client.Connect(host[0], port, SecureSocketOptions.StartTls);
        client.Authenticate(BuildSettings.ErrorMailAddress, BuildSettings.ErrorMailPassword);
        client.Send(ErrorReport(elog));
        client.Disconnect(true);
        Log.Info("success");
    }

    internal static MimeMessage ErrorReport(string elog)
    {
        var mailbox = new MailboxAddress("", BuildSettings.ErrorMailAddress);
        BrennkitManager machine = BrennkitManager.instance;
        return new MimeMessage([mailbox], [mailbox], "Test Mail", new TextPart("plain")
        {
            Text = $"""
                tarsk error report: 
                build ver: {GameVersion.BUILD} exe ver:{GameVersion.EXE}
                deveice:{machine.GetDeviceName()} systeminfo: {machine.GetSystemInfo()}
                error :  {elog}
                """,
        });
    }
}
