namespace Engine;

/// <summary>
/// Plain data of a class of the game's own, such as settings or a grid. Its file names the class under "type" and gives
/// the values of its fields.
/// </summary>
public abstract class DataAsset : Asset
{
    /// <summary>Called when its fields are filled, to compute derived data.</summary>
    protected internal virtual void OnLoaded()
    {
    }
}
