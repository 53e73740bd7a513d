namespace Engine;

/// <summary>
/// A node of the scene graph: a name, a transform, children, and components. Everything that is rendered, heard or moved is one.
/// This file holds its hierarchy and lifetime; others its components, its transform, and cloning.
/// </summary>
public sealed partial class SceneObject : LiveObject
{
    private readonly List<SceneObject> children = [];
    private SceneObject? parent;
    private bool active = true;

    /// <summary>Creates an empty root object.</summary>
    public SceneObject(string name)
    {
        Name = name;
        ActiveInScene = true;
        Game.SceneGraph.Roots.Add(this);
    }

    private SceneObject(string name, Template? template)
    {
        Name = name;
        Template = template;
    }

    /// <summary>A label that classifies the object.</summary>
    public string Tag { get; set; } = "";

    /// <summary>0 to 31: cameras and rays filter by it. See <see cref="Layers"/>.</summary>
    public int Layer { get; set; }

    /// <summary>Belongs to a template: it is in no scene, gets no callbacks, and can be read and cloned.</summary>
    public bool IsTemplate => Template is not null;

    /// <summary>The template that it belongs to; this reference keeps the whole template from being collected.</summary>
    internal Template? Template { get; }

    /// <summary>Survives scene changes.</summary>
    public bool Persistent { get; set; }

    /// <summary>Its own flag; to be active in the scene, all its ancestors must be active too.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value)
                return;
            active = value;
            RefreshActive();
        }
    }

    /// <summary>Whether it and all its ancestors are active.</summary>
    public bool ActiveInScene { get; private set; }

    public int ChildCount => children.Count;
    public IReadOnlyList<SceneObject> Children => children;

    /// <summary>The names from the root down to this one, for messages and searches.</summary>
    public string Path => parent is null ? Name : $"{parent.Path}/{Name}";

    /// <summary>The parent, or null for a root. Setting it keeps the world transform.</summary>
    public SceneObject? Parent
    {
        get => parent;
        set => SetParent(value, keepWorldTransform: true);
    }

    /// <summary>The first active object of the loaded scenes with this name, or at this path from a named one.</summary>
    public static SceneObject? Find(string nameOrPath) => Game.SceneGraph.Find(nameOrPath, includeInactive: false);

    /// <summary>As <see cref="Find"/>, but includes inactive objects.</summary>
    public static SceneObject? FindIncludingInactive(string nameOrPath) => Game.SceneGraph.Find(nameOrPath, includeInactive: true);

    public SceneObject Child(int index) => children[index];

    /// <summary>The descendant at a path such as "window/title", active or not.</summary>
    public SceneObject? FindChild(string path) => FindChild(path.AsSpan());

    public bool IsDescendantOf(SceneObject other)
    {
        for (SceneObject? ancestor = parent; ancestor is not null; ancestor = ancestor.parent)
        {
            if (ReferenceEquals(ancestor, other))
                return true;
        }
        return false;
    }

    /// <summary>Makes it the last child of another object, or a root.</summary>
    /// <param name="keepWorldTransform">Whether it keeps its world transform or its local one.</param>
    public void SetParent(SceneObject? newParent, bool keepWorldTransform)
    {
        if (newParent is { IsDestroyed: true })
            newParent = null;
        if (ReferenceEquals(parent, newParent) || !CanReparentTo(newParent))
            return;
        Vector3 position = Position;
        Quaternion rotation = Rotation;
        Vector3 size = WorldScale;
        Leave();
        parent = newParent;
        (newParent?.children ?? Game.SceneGraph.Roots).Add(this);
        MarkMoved();
        if (keepWorldTransform)
            SetWorldTransform(position, rotation, size);
        RefreshActive();
    }

    /// <summary>Sets the layer of this object and its descendants.</summary>
    public void SetLayerRecursively(int layer)
    {
        Layer = layer;
        foreach (SceneObject child in children)
            child.SetLayerRecursively(layer);
    }

    /// <summary>Destroys this object and its descendants at the end of the frame; from now on it equals null.</summary>
    public override void Destroy() => Destroy(0);

    /// <summary>Destroys it after a delay in game time; until then it is fully alive.</summary>
    public void Destroy(float seconds) => Game.SceneGraph.DestroyLater(this, seconds);

    /// <summary>Destroys this object and its descendants immediately.</summary>
    public void DestroyNow()
    {
        MarkDestroyed();
        Leave();
        End();
    }

    internal void MarkDestroyed()
    {
        IsDestroyed = true;
        foreach (Component component in components)
            component.MarkDestroyed();
        foreach (SceneObject child in children)
            child.MarkDestroyed();
    }

    /// <summary>
    /// An object outside the scene, for templates and for clones under construction: no callbacks run until
    /// <see cref="EnterScene"/>.
    /// </summary>
    internal static SceneObject CreateDetached(string name, Template? template) => new(name, template);

    /// <summary>Adds a child while both objects are outside the scene.</summary>
    internal void AddDetached(SceneObject child)
    {
        child.parent = this;
        children.Add(child);
    }

    /// <summary>Adds a finished hierarchy to the scene: its components are created, parents first.</summary>
    internal void EnterScene(SceneObject? newParent)
    {
        parent = newParent is { IsDestroyed: true } ? null : newParent;
        (parent?.children ?? Game.SceneGraph.Roots).Add(this);
        MarkMoved();
        RefreshActive();
    }

    /// <summary>
    /// Adds the children of a finished hierarchy to the scene as roots. All are added before the first component is created, so
    /// that it can find the others.
    /// </summary>
    internal void EnterSceneWithoutRoot()
    {
        List<Component> changed = Game.SceneGraph.ActivationStack;
        int first = changed.Count;
        Game.SceneGraph.Roots.AddRange(children);
        foreach (SceneObject top in children)
        {
            top.parent = null;
            top.MarkMoved();
            top.MarkActive(changed);
        }
        Refresh(changed, first);
    }

    private SceneObject? FindChild(ReadOnlySpan<char> path)
    {
        int end = path.IndexOf('/');
        ReadOnlySpan<char> name = end < 0 ? path : path[..end];
        foreach (SceneObject child in children)
        {
            if (child.IsDestroyed || !name.SequenceEqual(child.Name))
                continue;
            if (end < 0)
                return child;
            if (child.FindChild(path[(end + 1)..]) is { } found)
                return found;
        }
        return null;
    }

    private bool CanReparentTo(SceneObject? newParent)
    {
        // An object that is destroyed with its parent can't be reparented: nothing else would tear it down.
        if (IsDisposed || IsDestroyed && parent is { IsDestroyed: true })
            return false;
        string? mistake =
            IsTemplate || newParent is { IsTemplate: true } ? "a template stays as it is, only its copies move: see Instantiate."
            : newParent is not null && (ReferenceEquals(newParent, this) || newParent.IsDescendantOf(this)) ? "that is its own descendant."
            : null;
        if (mistake is null)
            return true;
        Log.Error($"{Path} can't move to {newParent?.Path ?? "the top"}: {mistake}");
        return false;
    }

    private void RefreshActive()
    {
        List<Component> changed = Game.SceneGraph.ActivationStack;
        int first = changed.Count;
        MarkActive(changed);
        Refresh(changed, first);
    }

    /// <summary>
    /// Recomputes which objects of this subtree are active, and lists the components of those that have changed.
    /// </summary>
    private void MarkActive(List<Component> changed)
    {
        bool now = !IsTemplate && !IsDisposed && active && parent is not { ActiveInScene: false };
        if (now == ActiveInScene)
            return;
        ActiveInScene = now;
        changed.AddRange(components);
        foreach (SceneObject child in children)
            child.MarkActive(changed);
    }

    /// <summary>
    /// Activates or deactivates the listed components. Their callbacks may add, remove or activate anything, and use the same
    /// list beyond our range.
    /// </summary>
    private static void Refresh(List<Component> changed, int first)
    {
        int end = changed.Count;
        for (int i = first; i < end; i++)
        {
            if (!changed[i].Owner.ActiveInScene)
                changed[i].StopRoutines();
            changed[i].Refresh();
        }
        changed.RemoveRange(first, end - first);
    }

    private void Leave() => (parent?.children ?? Game.SceneGraph.Roots).Remove(this);

    private void End()
    {
        // First of all, so that components added by the last callbacks don't become active.
        ActiveInScene = false;
        while (components.Count > 0)
        {
            Component first = components[0];
            components.RemoveAt(0);
            first.End();
        }
        while (children.Count > 0)
        {
            SceneObject first = children[0];
            children.RemoveAt(0);
            first.End();
        }
        IsDisposed = true;
    }
}
