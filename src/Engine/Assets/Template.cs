namespace Engine;

/// <summary>
/// What a template file describes: a tree of objects that stands in no scene. Its components are filled but never
/// created, so anyone can read them; <see cref="SceneObject.Instantiate(SceneObject?)"/> makes copies that live.
/// </summary>
internal sealed class Template : Asset
{
    public SceneObject Root { get; set; } = null!;

    /// <summary>The objects and components that the file names.</summary>
    public Dictionary<string, LiveObject> Ids { get; } = [];

    /// <summary>False while its fields are still being filled.</summary>
    public bool IsComplete { get; set; }

    public override void Destroy()
    {
        base.Destroy();
        Root.MarkDestroyed();
    }
}
