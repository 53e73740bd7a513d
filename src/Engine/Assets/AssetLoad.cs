namespace Engine;

/// <summary>An asynchronous asset load. Routines can wait for it.</summary>
public sealed class AssetLoad<T> : Wait where T : LiveObject
{
    private readonly string id;
    private readonly Prefetch? files;

    internal AssetLoad(string id, Prefetch? files)
    {
        this.id = id;
        this.files = files;
    }

    public override bool IsDone => files is null or { Progress: >= 1 };

    /// <summary>From 0 to 1.</summary>
    public float Progress => files?.Progress ?? 1;

    /// <summary>Null until the load is done, and when there is no such asset.</summary>
    public T? Asset => IsDone ? Game.Content.Load<T>(id) : null;
}
