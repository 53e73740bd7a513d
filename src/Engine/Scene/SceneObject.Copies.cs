namespace Engine;

public sealed partial class SceneObject
{
    /// <summary>Far more than any screen or unit needs.</summary>
    private const int MostNestedClones = 32;

    /// <summary>Clones whose components are being created, each by a component of the one before.</summary>
    private static int nestedClones;

    /// <summary>
    /// Clones this object and its descendants: a template, or anything in the scene. References within the hierarchy are remapped
    /// to the clone. Its name gets "(Clone)" appended, and its components are created within this call if it is active.
    /// </summary>
    /// <param name="newParent">The clone's parent, under which it keeps its local transform; null for the scene's root.</param>
    public SceneObject Instantiate(SceneObject? newParent = null)
    {
        SceneObject copy = CopyWithNewName();
        if (newParent is null && parent is not null)
            copy.SetWorldTransform(Position, Rotation, WorldScale);
        copy.EnterSceneAsClone(newParent);
        return copy;
    }

    /// <summary>Clones this object at a world position and rotation.</summary>
    public SceneObject Instantiate(Vector3 position, Quaternion rotation)
    {
        SceneObject copy = CopyWithNewName();
        copy.SetWorldTransform(position, rotation, WorldScale);
        copy.EnterSceneAsClone(null);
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

    private void EnterSceneAsClone(SceneObject? newParent)
    {
        nestedClones++;
        try
        {
            EnterScene(newParent);
        }
        finally
        {
            nestedClones--;
        }
    }

    private SceneObject CopyWithNewName()
    {
        // In a damaged template, a component can clone the object that it is on. That would end with the stack, and the process.
        if (nestedClones == MostNestedClones)
            throw new InvalidOperationException($"{Name} is cloned again and again while its clones are created.");
        SceneObject copy = Copier.Copy(this);
        copy.Name = Name + "(Clone)";
        return copy;
    }
}
