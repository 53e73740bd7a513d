namespace Engine;

public sealed partial class SceneObject
{
    /// <summary>
    /// Copies this object with all below it: a template, or anything in the scene. References that lead to something in
    /// the tree lead into the copy. Its name gets "(Clone)" added, and its components are created within this call if it
    /// is active.
    /// </summary>
    /// <param name="below">Where the copy stands, with its place kept as numbers in there; none is the top of the scene.</param>
    public SceneObject Instantiate(SceneObject? below = null)
    {
        SceneObject copy = CopyWithNewName();
        if (below is null && parent is not null)
            copy.SetWorldPlace(Position, Rotation, WorldScale);
        copy.EnterScene(below);
        return copy;
    }

    /// <summary>Copies this object to a place in the world.</summary>
    public SceneObject Instantiate(Vector3 position, Quaternion rotation)
    {
        SceneObject copy = CopyWithNewName();
        copy.SetWorldPlace(position, rotation, WorldScale);
        copy.EnterScene(null);
        return copy;
    }

    /// <summary>This object alone, without components and children.</summary>
    internal SceneObject CopyDetached(Template? into) => new(Name, into)
    {
        Tag = Tag,
        Layer = Layer,
        Persistent = Persistent,
        active = active,
        localPosition = localPosition,
        localRotation = localRotation,
        localScale = localScale,
    };

    private SceneObject CopyWithNewName()
    {
        SceneObject copy = Copier.Copy(this);
        copy.Name = Name + "(Clone)";
        return copy;
    }
}
