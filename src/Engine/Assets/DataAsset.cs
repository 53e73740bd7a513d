namespace Engine;

/// <summary>
/// Plain data of a class of the game's own, such as settings or a grid. Its file names the class under "type" and gives
/// the values of its fields.
/// </summary>
public abstract class DataAsset : Asset
{
    /// <summary>Its fields are filled: now it can make from them what it needs.</summary>
    protected internal virtual void OnLoaded()
    {
    }
}
