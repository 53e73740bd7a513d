namespace Orvane;

/// <summary>A table of the game, whatever its rows are.</summary>
public abstract class OrvTable
{
    /// <summary>Reads the table of that name again.</summary>
    public abstract bool InitTable(string path);
}
