namespace ContentTool;

/// <summary>
/// Generates a part of the game's content from code. The build runs every class that derives from this one, in parallel, so
/// a new part of the content is a new class and nothing else.
/// </summary>
public abstract class Recipe
{
    public abstract ContentFiles Make();
}
