using System.Diagnostics;
using System.Text.Json;

namespace Client.Tests;

/// <summary>A second whole client. A process has room for one game, so this runs the tests' program again, with only its player.</summary>
public sealed class DuelOpponent : IDisposable
{
    private const string ServerVariable = "TARSK_DUEL_SERVER";

    /// <summary>Tells its lines from the test runner's.</summary>
    private const string Prefix = "opponent: ";

    private static readonly TimeSpan deadline = TimeSpan.FromMinutes(3);

    private readonly Process process;

    public DuelOpponent(string listAddress)
    {
        string program = Path.Combine(AppContext.BaseDirectory, typeof(Player).Assembly.GetName().Name!);
        // The runner's colour codes would stand in front of the prefix.
        process = Process.Start(new ProcessStartInfo(program, ["-class", typeof(Player).FullName!, "-explicit", "only", "-noColor"])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            Environment = { [ServerVariable] = listAddress },
        })!;
    }

    /// <summary>It asks for a duel, and will fight that feebly. Returns once the server knows.</summary>
    public void Search()
    {
        process.StandardInput.WriteLine();
        ReadLine();
    }

    /// <summary>Returns when it is back in its city.</summary>
    public DuelTest.Outcome ReadOutcome() => JsonSerializer.Deserialize<DuelTest.Outcome>(ReadLine())!;

    /// <summary>Ends it, and fails if it has logged a problem.</summary>
    public void Finish()
    {
        process.StandardInput.Close();
        string output = process.StandardOutput.ReadToEnd();
        Assert.True(process.WaitForExit(deadline) && process.ExitCode == 0, output);
    }

    public void Dispose()
    {
        process.Kill();
        process.Dispose();
    }

    private string ReadLine()
    {
        string others = "";
        while (process.StandardOutput.ReadLineAsync().WaitAsync(deadline).Result is { } line)
        {
            if (line.StartsWith(Prefix, StringComparison.Ordinal))
                return line[Prefix.Length..];
            others += line + '\n';
        }
        throw new InvalidOperationException("The opponent has ended:\n" + others);
    }

    public sealed class Player : DuelTest
    {
        [Fact(Explicit = true)]
        public void FightsADuelForEachLineOfInput()
        {
            Environment.SetEnvironmentVariable(BuildSettings.LoginListVariable, Environment.GetEnvironmentVariable(ServerVariable));
            StartClient();
            while (Console.ReadLine() is not null)
            {
                Search();
                Console.WriteLine(Prefix + "searching");
                AwaitLoading();
                WaitUntil(static () => IsFighting || IsOpen(ResultMenu));
                while (IsFighting && !SoldiersOf(1).Any())
                    Fight(1);
                while (IsFighting && Root.Battle.ElapsedTime < 10)
                    Fight(1);
                Console.WriteLine(Prefix + JsonSerializer.Serialize(GoHome()));
            }
        }
    }
}
