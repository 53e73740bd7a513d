/*
 * Logs 20,000 different exceptions and checks that the crash report keeps the first one and still
 * stays between 100 and 1000 lines long.
 */
namespace Client.Tests;

public class CrashReportsTests : ClientTest
{
    [Fact]
    public void ErrorsWithoutAnEndDoNotFillTheDisk()
    {
        CrashReports.Start("");
        for (int i = 0; i < 20_000; i++)
            Log.Exception(new InvalidDataException($"There is no value {i}."));
        TakeProblems();

        string[] reports = File.ReadAllLines(Path.Combine(Game.Folders.Data, CrashReports.FileName));
        Assert.Contains("There is no value 0.", reports[1]);
        Assert.InRange(reports.Length, 100, 1000);
    }
}
