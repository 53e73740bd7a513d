namespace Engine;

/// <summary>An asynchronous scene load. Routines of persistent objects can wait for it.</summary>
public sealed class SceneLoad : Wait
{
    private readonly Prefetch? files;
    private bool isDone;

    internal SceneLoad(string name, Prefetch? files)
    {
        Name = name;
        this.files = files;
    }

    public string Name { get; }

    /// <summary>True when the new scene's objects exist.</summary>
    public override bool IsDone => isDone;

    /// <summary>From 0 to 1.</summary>
    public float Progress => isDone ? 1 : files?.Progress ?? 0;

    internal bool IsRead => files is null or { Progress: >= 1 };

    internal void Finish() => isDone = true;
}
