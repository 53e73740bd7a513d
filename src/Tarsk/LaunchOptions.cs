/*
 * Turns the arguments into options by recursion: Parse matches the first option, parses the rest
 * and then sets its own value on that result. So the first of two equal options wins: "--data a
 * --data b" gives folder a. Help ends the parsing, and whatever stands behind it is not checked,
 * while an unknown option before it still throws. A data folder is made absolute against the
 * current directory, and an empty one is refused.
 */
namespace Tarsk;

/// <summary>The command line.</summary>
internal sealed record LaunchOptions
{
    /// <summary>
    /// Parse knows nothing of this text, so an option added there must be described here too.
    /// </summary>
    public const string Usage = """
        Usage: ./play [OPTION...]

          --data FOLDER   keep saves, keys and the local server's accounts there: another folder is another player
          --log           write every log line to the terminal, not only warnings and errors
          --help          show this text

        Settings, as environment variables:

          TARSK_LOGIN_LIST                                 the address of a login list, as ./serve prints it: on a
                                                           private network with the server's IP address, not its name;
                                                           without it, a local server runs inside the game
          TARSK_SIGN_IN_CLIENT_ID, TARSK_FORM_POST_KEY     for the sign-in plug-in and the account platform
          TARSK_ANALYTICS_APP, TARSK_STORE_ANALYTICS_APP   the publisher's analytics ids
          TARSK_CONTENT_ADDRESS                            a content server that is trusted beside the login list's host
          TARSK_SAVE_PASSPHRASE                            the passphrase of encrypted save files
          TARSK_CRASH_APP                                  the id under which crash reports are filed
          TARSK_ERROR_MAIL_HOST, _ADDRESS, _PASSWORD       the mailbox for error reports
        """;

    /// <summary>
    /// The program then prints the usage and ends before it touches any folder.
    /// </summary>
    public bool ShowsHelp { get; private init; }

    /// <summary>
    /// The lowest level that reaches the terminal; --log lowers it to Info.
    /// </summary>
    public LogLevel LogLevel { get; private init; } = LogLevel.Warning;

    /// <summary>Null for the player's usual one.</summary>
    public string? DataFolder { get; private init; }

    /// <exception cref="FormatException">An option is unknown; the message names it.</exception>
    public static LaunchOptions Parse(ReadOnlySpan<string> arguments) => arguments switch
    {
        [] => new(),
        ["--log", .. var rest] => Parse(rest) with { LogLevel = LogLevel.Info },
        ["--data", { Length: > 0 } folder, .. var rest] => Parse(rest) with { DataFolder = Path.GetFullPath(folder) },
        ["--data", ..] => throw new FormatException("--data needs a folder."),
        ["--help" or "-h", ..] => new() { ShowsHelp = true },
        [var unknown, ..] => throw new FormatException($"Unknown option {unknown}; --help lists the options."),
    };
}
