namespace Engine;

/// <summary>
/// Copies trees of objects with their components' saved members. What pointed into the tree points into the copy; all else
/// is shared.
/// </summary>
internal static class Copier
{
    /// <summary>A copy that is still asleep: it can join a scene.</summary>
    public static SceneObject Copy(SceneObject source) => Copy(source, null, []);

    /// <summary>A copy that becomes part of another template.</summary>
    /// <param name="ids">Takes the parts of the copy that bear a name in the original.</param>
    public static SceneObject Copy(Template source, Template into, Dictionary<string, LiveObject> ids)
    {
        foreach ((string id, LiveObject named) in source.Ids)
            ids[id] = named;
        return Copy(source.Root, into, ids);
    }

    private static SceneObject Copy(SceneObject source, Template? into, Dictionary<string, LiveObject> ids)
    {
        SceneObject copy = CopyTree(source, into);
        Fill(source);
        foreach (string id in ids.Keys.ToArray())
            ids[id] = ids[id].CopiedTo!;
        Forget(source);
        return copy;
    }

    /// <summary>The objects and components, each known to its original until <see cref="Forget"/>.</summary>
    private static SceneObject CopyTree(SceneObject source, Template? into)
    {
        SceneObject copy = source.CopyDetached(into);
        source.CopiedTo = copy;
        foreach (Component part in source.Components)
        {
            if (part.IsDestroyed)
                continue;
            Component copied = copy.Add(part.GetType());
            copied.Enabled = part.Enabled;
            part.CopiedTo = copied;
        }
        foreach (SceneObject child in source.Children)
        {
            if (!child.IsDestroyed)
                copy.AddDetached(CopyTree(child, into));
        }
        return copy;
    }

    private static void Fill(SceneObject source)
    {
        foreach (Component part in source.Components)
        {
            if (part.CopiedTo is not null)
                Guard.Call(part, static part => MemberCopier.Copy(part, part.CopiedTo!));
        }
        foreach (SceneObject child in source.Children)
            Fill(child);
    }

    private static void Forget(SceneObject source)
    {
        source.CopiedTo = null;
        foreach (Component part in source.Components)
            part.CopiedTo = null;
        foreach (SceneObject child in source.Children)
            Forget(child);
    }
}
