namespace ContentTool;

/// <summary>
/// Makes a part of the game's content from code. The build runs every class that derives from this one, side by side, so
/// a new part of the content is a new class and nothing else.
/// </summary>
public abstract class Recipe
{
    /// <param name="sources">The folder with the content that people write.</param>
    /// <param name="made">Takes what is made.</param>
    public abstract void Make(string sources, ContentFiles made);
}
