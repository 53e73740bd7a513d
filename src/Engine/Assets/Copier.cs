namespace Engine;

/// <summary>
/// Clones object hierarchies with their components' serialized members. References into the hierarchy are remapped to the clone;
/// all others are shared.
/// </summary>
internal static class Copier
{
    /// <summary>A detached copy, ready to enter a scene.</summary>
    public static SceneObject Copy(SceneObject source) => Copy(source, null, []);

    /// <summary>A copy that becomes part of another template.</summary>
    /// <param name="ids">Receives the copies of the objects and components that have an id in the original.</param>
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

    /// <summary>Clones the objects and components; each original links to its clone until <see cref="Forget"/>.</summary>
    private static SceneObject CopyTree(SceneObject source, Template? into)
    {
        SceneObject copy = source.CopyDetached(into);
        source.CopiedTo = copy;
        foreach (Component component in source.Components)
        {
            if (component.IsDestroyed)
                continue;
            Component copied = copy.Add(component.GetType());
            copied.Enabled = component.Enabled;
            component.CopiedTo = copied;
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
        foreach (Component component in source.Components)
        {
            if (component.CopiedTo is not null)
                Guard.Call(component, static component => MemberCopier.Copy(component, component.CopiedTo!));
        }
        foreach (SceneObject child in source.Children)
            Fill(child);
    }

    private static void Forget(SceneObject source)
    {
        source.CopiedTo = null;
        foreach (Component component in source.Components)
            component.CopiedTo = null;
        foreach (SceneObject child in source.Children)
            Forget(child);
    }
}
