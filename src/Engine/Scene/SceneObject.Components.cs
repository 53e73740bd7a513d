using System.Diagnostics.CodeAnalysis;

namespace Engine;

public sealed partial class SceneObject
{
    private readonly List<Component> components = [];

    public IReadOnlyList<Component> Components => components;

    public T Add<T>() where T : Component, new() => (T)Add(new T());

    public Component Add(Type kind) => Add((Component)Activator.CreateInstance(kind)!);

    /// <summary>The first component of a type on this object itself.</summary>
    public T? Get<T>() where T : class
    {
        foreach (Component component in components)
        {
            if (component is T found && !component.IsDestroyed)
                return found;
        }
        return null;
    }

    public Component? Get(Type kind)
    {
        foreach (Component component in components)
        {
            if (kind.IsInstanceOfType(component) && !component.IsDestroyed)
                return component;
        }
        return null;
    }

    public bool TryGet<T>([NotNullWhen(true)] out T? component) where T : class => (component = Get<T>()) is not null;

    /// <summary>The first component of a type on this object or its descendants, depth first.</summary>
    public T? GetInChildren<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !IsTemplate && !ActiveInScene)
            return null;
        if (Get<T>() is { } own)
            return own;
        foreach (SceneObject child in children)
        {
            if (!child.IsDestroyed && child.GetInChildren<T>(includeInactive) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>The component of a type on this object or its nearest ancestor with one.</summary>
    public T? GetInParents<T>() where T : class
    {
        for (SceneObject? at = this; at is not null; at = at.parent)
        {
            if (at.Get<T>() is { } found)
                return found;
        }
        return null;
    }

    /// <summary>All components of a type on this object and its descendants, in hierarchy order.</summary>
    public List<T> GetAll<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        GetAll(found, includeInactive);
        return found;
    }

    /// <summary>As <see cref="GetAll{T}(bool)"/>, appended to a reusable list.</summary>
    public void GetAll<T>(List<T> into, bool includeInactive = false) where T : class
    {
        if (IsDestroyed || !includeInactive && !IsTemplate && !ActiveInScene)
            return;
        foreach (Component component in components)
        {
            if (component is T found && !component.IsDestroyed)
                into.Add(found);
        }
        foreach (SceneObject child in children)
            child.GetAll(into, includeInactive);
    }

    /// <summary>
    /// Calls a public method by name on each component that has it: for callers that don't know the classes, such as external
    /// code that calls back by name.
    /// </summary>
    /// <returns>Whether any has it.</returns>
    public bool Send(string method, object? argument = null)
    {
        bool any = false;
        for (int i = 0; i < components.Count; i++)
            any |= components[i].IsCreated && Messages.Call(components[i], method, argument);
        return any;
    }

    internal Component Add(Component component)
    {
        component.Owner = this;
        components.Add(component);
        component.Refresh();
        return component;
    }

    internal bool RemoveComponent(Component component) => components.Remove(component);
}
