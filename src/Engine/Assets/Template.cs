namespace Engine;

/// <summary>
/// A template file's object hierarchy, outside any scene. Its components are filled but get no callbacks, so they are safe to
/// read; <see cref="SceneObject.Instantiate(SceneObject?)"/> makes live copies.
/// </summary>
internal sealed class Template : Asset
{
    public SceneObject Root { get; set; } = null!;

    /// <summary>The objects and components that have an id in the file.</summary>
    public Dictionary<string, LiveObject> Ids { get; } = [];

    /// <summary>How many objects and components it has, those of the templates that it reuses included.</summary>
    public int Size { get; set; }

    /// <summary>False while its fields are still being filled.</summary>
    public bool IsComplete { get; set; }

    public override void Destroy()
    {
        base.Destroy();
        Root.MarkDestroyed();
    }
}
