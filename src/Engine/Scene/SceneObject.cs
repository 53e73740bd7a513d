namespace Engine;

/// <summary>
/// A thing in the scene: a name, a place, children, and components that make it something. Everything that is drawn,
/// heard or moved is one. This file holds its tree and its life; others its components, its place in space, and copies.
/// </summary>
public sealed partial class SceneObject : LiveObject
{
    private readonly List<SceneObject> children = [];
    private SceneObject? parent;
    private bool active = true;

    /// <summary>Makes an empty object at the top of the scene.</summary>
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

    /// <summary>A word for what kind of thing this is.</summary>
    public string Tag { get; set; } = "";

    /// <summary>0 to 31: cameras and rays pick by it. See <see cref="Layers"/>.</summary>
    public int Layer { get; set; }

    /// <summary>Part of a template: it stands in no scene, gets no callbacks, and can be read and copied.</summary>
    public bool IsTemplate => Template is not null;

    /// <summary>The template that it is a part of; holding it here keeps the whole from being collected.</summary>
    internal Template? Template { get; }

    /// <summary>Stays when another scene is loaded.</summary>
    public bool Persistent { get; set; }

    /// <summary>Its own switch; it also needs every object above to be active.</summary>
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

    /// <summary>Whether it and all above it are active.</summary>
    public bool ActiveInScene { get; private set; }

    public int ChildCount => children.Count;
    public IReadOnlyList<SceneObject> Children => children;

    /// <summary>The names from the top down to this one, for messages and searches.</summary>
    public string Path => parent is null ? Name : $"{parent.Path}/{Name}";

    /// <summary>The object above, or none at the top. Setting it keeps the place in the world.</summary>
    public SceneObject? Parent
    {
        get => parent;
        set => SetParent(value, keepWorldTransform: true);
    }

    /// <summary>The first active object of the loaded scenes with this name, or at this path from a named one.</summary>
    public static SceneObject? Find(string nameOrPath) => Game.SceneGraph.Find(nameOrPath, includeInactive: false);

    /// <summary>As <see cref="Find"/>, but sees objects that are switched off.</summary>
    public static SceneObject? FindIncludingInactive(string nameOrPath) => Game.SceneGraph.Find(nameOrPath, includeInactive: true);

    public SceneObject Child(int index) => children[index];

    /// <summary>The object at a path such as "window/title" below this one, active or not.</summary>
    public SceneObject? FindChild(string path) => FindChild(path.AsSpan());

    public bool IsDescendantOf(SceneObject other)
    {
        for (SceneObject? above = parent; above is not null; above = above.parent)
        {
            if (ReferenceEquals(above, other))
                return true;
        }
        return false;
    }

    /// <summary>Moves it under another object, or to the top, as the last child.</summary>
    /// <param name="keepWorldTransform">Whether it stays where it is seen, or keeps its numbers and moves along.</param>
    public void SetParent(SceneObject? newParent, bool keepWorldTransform)
    {
        if (newParent is { IsDestroyed: true })
            newParent = null;
        if (ReferenceEquals(parent, newParent) || !CanMoveBelow(newParent))
            return;
        Vector3 position = Position;
        Quaternion rotation = Rotation;
        Vector3 size = WorldScale;
        Leave();
        parent = newParent;
        (newParent?.children ?? Game.SceneGraph.Roots).Add(this);
        MarkMoved();
        if (keepWorldTransform)
            SetWorldPlace(position, rotation, size);
        RefreshActive();
    }

    /// <summary>Sets the layer of this object and all below.</summary>
    public void SetLayerRecursively(int layer)
    {
        Layer = layer;
        foreach (SceneObject child in children)
            child.SetLayerRecursively(layer);
    }

    /// <summary>Ends this object and all below it with the frame; from now on it equals none.</summary>
    public override void Destroy() => Destroy(0);

    /// <summary>Ends it after so many seconds of game time; until then it is as alive as ever.</summary>
    public void Destroy(float seconds) => Game.SceneGraph.DestroyLater(this, seconds);

    /// <summary>Ends this object and all below it within this call.</summary>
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
    /// An object outside the scene, for templates and for copies that are still being put together: nothing wakes up
    /// until <see cref="EnterScene"/>.
    /// </summary>
    internal static SceneObject CreateDetached(string name, Template? template) => new(name, template);

    /// <summary>Joins two objects that are both asleep.</summary>
    internal void AddDetached(SceneObject child)
    {
        child.parent = this;
        children.Add(child);
    }

    /// <summary>A finished tree comes into the scene: its components are created, parents first.</summary>
    internal void EnterScene(SceneObject? below)
    {
        parent = below is { IsDestroyed: true } ? null : below;
        (parent?.children ?? Game.SceneGraph.Roots).Add(this);
        MarkMoved();
        RefreshActive();
    }

    /// <summary>
    /// The children of a finished tree come to the top of the scene. All stand there before the first component is
    /// created, so that it can find the others.
    /// </summary>
    internal void EnterSceneWithoutRoot()
    {
        List<Component> changed = Game.SceneGraph.Waking;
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

    private bool CanMoveBelow(SceneObject? newParent)
    {
        // One that ends with its parent can't leave it any more: nobody else would end it.
        if (IsDisposed || IsDestroyed && parent is { IsDestroyed: true })
            return false;
        string? mistake =
            IsTemplate || newParent is { IsTemplate: true } ? "a template stays as it is, only its copies move: see Instantiate."
            : newParent is not null && (ReferenceEquals(newParent, this) || newParent.IsDescendantOf(this)) ? "that is below itself."
            : null;
        if (mistake is null)
            return true;
        Log.Error($"{Path} can't move to {newParent?.Path ?? "the top"}: {mistake}");
        return false;
    }

    private void RefreshActive()
    {
        List<Component> changed = Game.SceneGraph.Waking;
        int first = changed.Count;
        MarkActive(changed);
        Refresh(changed, first);
    }

    /// <summary>Works out which objects from here down are active, and lists the components of those that have changed.</summary>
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
    /// Switches listed components on or off. Their callbacks may add, remove or switch anything, and use the same list for
    /// it behind our part.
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
        // First of all, so that what the last callbacks add doesn't begin to work.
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
