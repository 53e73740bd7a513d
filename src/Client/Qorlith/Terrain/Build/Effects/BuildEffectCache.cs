namespace Qorlith;

/// <summary>One pooled instance of a tile effect.</summary>
public sealed class BuildEffectCache : IFastPool
{
    public int id;

    /// <summary>Instantiated when the item is first claimed.</summary>
    public SceneObject? Go;

    public int poolIndex { get; set; }

    public void Show(Vector3 position)
    {
        Go!.LocalPosition = position;
        Go.Active = true;
    }

    public void Hide() => Go!.Active = false;

    /// <summary>The instance is what the pool is for: it stays.</summary>
    public void OnReset()
    {
    }
}
