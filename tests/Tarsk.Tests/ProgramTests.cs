/*
 * Starts the built program as a process of its own and judges it by its standard error and exit
 * code. One test keeps a first instance running while a second fails on the same folder; the other
 * takes away what a window needs. Start prepares the environment for both, and Fail runs an
 * instance to its end.
 */
using System.Diagnostics;
using Engine.Desktop.Tests;

namespace Tarsk.Tests;

/// <summary>The program itself, started as ./play starts it, by a player who has nothing yet.</summary>
public sealed class ProgramTests : IClassFixture<VirtualScreen>, IDisposable
{
    /// <summary>It takes a second or two where nothing else runs.</summary>
    private static readonly TimeSpan deadline = TimeSpan.FromMinutes(3);

    /// <summary>
    /// xUnit creates the class anew for each case, so every case begins with an empty folder and a
    /// full deadline.
    /// </summary>
    private readonly string home = Directory.CreateTempSubdirectory("home").FullName;
    private readonly CancellationTokenSource timeout = new(deadline);

    public ProgramTests(VirtualScreen screen) => screen.RemoveSoundCard();

    public void Dispose()
    {
        timeout.Dispose();
        Directory.Delete(home, recursive: true);
    }

    [Fact]
    public async Task ItReachesTheLoginOnItsOwnServerAndSharesItsFolderWithNoOther()
    {
        using Process first = Start("--log");
        try
        {
            // Keeps all lines read so far: if the program ends before the login, ReadLineAsync
            // returns null and the exception shows the whole log. The second instance must not
            // start earlier, as the first may not hold the folder yet.
            var lines = new List<string>();
            while (!lines.Any(static line => line.Contains("The login waits for the player")))
                lines.Add(await first.StandardError.ReadLineAsync(timeout.Token) ?? throw new InvalidOperationException(string.Join('\n', lines)));

            (int exitCode, string message) = await Fail();
            Assert.Equal(1, exitCode);
            Assert.StartsWith($"Another ./play or ./serve already keeps its accounts in {home}", message);
        }
        finally
        {
            // The wait matters, since Dispose deletes the folder that this process is still using.
            first.Kill();
            await first.WaitForExitAsync();
        }
    }

    [Theory]
    [InlineData("MESA_GL_VERSION_OVERRIDE", "2.1")]
    [InlineData("DISPLAY", "")]
    public async Task WithoutAWindowItSaysWhatIsMissing(string variable, string value)
    {
        (int exitCode, string message) = await Fail((variable, value));

        Assert.Equal(1, exitCode);
        Assert.StartsWith("No window can be opened: ", message);
    }

    /// <summary>Starts it where it must end by itself.</summary>
    private async Task<(int ExitCode, string Message)> Fail(params (string, string)[] variables)
    {
        using Process program = Start("--log", variables);
        try
        {
            // Reads before waiting for the exit. The other way round, a program that fills the
            // pipe would block and never end.
            string message = await program.StandardError.ReadToEndAsync(timeout.Token);
            await program.WaitForExitAsync(timeout.Token);
            return (program.ExitCode, message);
        }
        finally
        {
            // Does nothing to a program that has ended; it stops one that was still running when
            // the deadline passed.
            program.Kill();
        }
    }

    private Process Start(string argument, params (string Name, string Value)[] variables)
    {
        var start = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Tarsk"), argument) { RedirectStandardError = true };
        // The process inherits the environment of the tests, where a developer may have set this.
        start.Environment.Remove("TARSK_LOGIN_LIST");
        // The given variables come last and so win over the two folders, which both point to the
        // temporary home.
        foreach ((string name, string value) in ((string, string)[])[("XDG_DATA_HOME", home), ("XDG_CONFIG_HOME", home), .. variables])
            start.Environment[name] = value;
        return Process.Start(start)!;
    }
}
