namespace Engine;

/// <summary>
/// Prints lines to the terminal that the program was started from. The program may outlive that: then writing fails, and nobody
/// is left to read.
/// </summary>
public static class Terminal
{
    public static void Print(string line) => Print(Console.Out, line);

    public static void PrintError(string line) => Print(Console.Error, line);

    private static void Print(System.IO.TextWriter output, string line)
    {
        try
        {
            output.WriteLine(line);
        }
        catch (IOException)
        {
        }
    }
}
