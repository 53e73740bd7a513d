namespace ContentTool;

/// <summary>
/// Makes a part of the game's content from code. The build runs every class that derives from this one, side by side, so
/// a new part of the content is a new class and nothing else.
/// </summary>
public abstract class Recipe
{
    public abstract ContentFiles Make();
}
