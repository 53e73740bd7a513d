namespace Engine;

/// <summary>
/// The game's content: assets are loaded by id, which is a file's path in the content folder without its extension. The
/// class asked for chooses the file, and case doesn't matter.
/// </summary>
public sealed class Content
{
    private readonly ContentSource folder;

    internal Content(string path) => folder = ContentSource.OfFolder(path);

    /// <summary>
    /// The asset of a class under an id: always the same one while somebody holds it. None when there is none, or one of
    /// another class. A <see cref="SceneObject"/> or component is a template's: <see cref="SceneObject.Instantiate(SceneObject?)"/> copies it.
    /// </summary>
    public T? Load<T>(string id) where T : LiveObject => (T?)folder.Load(typeof(T), id);

    /// <summary>Something that a content file refers to: what came with that file goes before all else.</summary>
    internal LiveObject? LoadFor(ContentSource asking, Type type, string id) => asking.Load(type, id) ?? folder.Load(type, id);
}
