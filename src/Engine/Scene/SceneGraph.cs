namespace Engine;

/// <summary>All objects of the loaded scenes, and the components' callback lists.</summary>
public sealed class SceneGraph
{
    private readonly CallbackList fixedSteps = new(static c => ref c.Slots.Fixed, static c => c.OnFixedUpdate());
    private readonly CallbackList updates = new(static c => ref c.Slots.Update, static c => c.OnUpdate());
    private readonly CallbackList animations = new(static c => ref c.Slots.Animate, static c => c.OnAnimate());
    private readonly CallbackList lates = new(static c => ref c.Slots.Late, static c => c.OnLateUpdate());
    private readonly List<Component> toStart = [];
    private readonly List<(LiveObject Target, float At)> toDestroy = [];

    /// <summary>The objects without a parent, in order.</summary>
    public List<SceneObject> Roots { get; } = [];

    /// <summary>
    /// Components whose objects are being activated or deactivated: a stack, since one callback may activate others.
    /// </summary>
    internal List<Component> ActivationStack { get; } = [];

    /// <summary>The first component of a type on an active object.</summary>
    public T? FindComponent<T>() where T : class
    {
        foreach (SceneObject top in Roots)
        {
            if (!top.IsDestroyed && top.GetInChildren<T>() is { } found)
                return found;
        }
        return null;
    }

    public List<T> FindComponents<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        foreach (SceneObject top in Roots)
            top.GetAll(found, includeInactive);
        return found;
    }

    /// <summary>Immediately destroys every object that isn't persistent.</summary>
    public void Clear(bool keepPersistent)
    {
        // Last callbacks may create new objects, but not for ever.
        for (int round = 0; round < 5; round++)
        {
            SceneObject[] leaving = [.. Roots.Where(top => !keepPersistent || !top.Persistent)];
            foreach (SceneObject top in leaving)
                top.DestroyNow();
        }
    }

    /// <summary>Calls an action on every created component, active or not.</summary>
    internal void Broadcast<T>(T argument, Action<Component, T> call)
    {
        foreach (Component component in FindComponents<Component>(includeInactive: true))
        {
            if (component.IsCreated)
                Guard.Call((component, argument, call), static state => state.call(state.component, state.argument));
        }
    }

    internal SceneObject? Find(string nameOrPath, bool includeInactive)
    {
        int slash = nameOrPath.IndexOf('/');
        string first = slash < 0 ? nameOrPath : nameOrPath[..slash];
        string? rest = slash < 0 ? null : nameOrPath[(slash + 1)..];
        return Search(Roots);

        SceneObject? Search(IReadOnlyList<SceneObject> objects)
        {
            foreach (SceneObject at in objects)
            {
                if (at.IsDestroyed || !includeInactive && !at.ActiveInScene)
                    continue;
                SceneObject? found = at.Name != first ? null : rest is null ? at : at.FindChild(rest);
                if (found is not null && (includeInactive || found.ActiveInScene))
                    return found;
                if (Search(at.Children) is { } parent)
                    return parent;
            }
            return null;
        }
    }

    internal void Register(Component component)
    {
        // Not with HasFlag, which allocates until the runtime has optimised this.
        Callbacks wanted = CallbacksOf.Class(component.GetType());
        if ((wanted & Callbacks.OnFixedUpdate) != 0)
            fixedSteps.Add(component);
        if ((wanted & Callbacks.OnUpdate) != 0)
            updates.Add(component);
        if ((wanted & Callbacks.OnAnimate) != 0)
            animations.Add(component);
        if ((wanted & Callbacks.OnLateUpdate) != 0)
            lates.Add(component);
        if (!component.IsStarted)
            toStart.Add(component);
        component.Register();
    }

    internal void Unregister(Component component)
    {
        fixedSteps.Remove(component);
        updates.Remove(component);
        animations.Remove(component);
        lates.Remove(component);
        component.Unregister();
    }

    /// <summary>Starts newly enabled components, and any that those enable.</summary>
    internal void StartNewComponents()
    {
        for (int i = 0; i < toStart.Count; i++)
        {
            // One that was disabled again returns to the list when it is next enabled.
            if (toStart[i] is { IsActive: true, IsStarted: false } component)
                component.Start();
        }
        toStart.Clear();
    }

    internal void RunFixedStep() => fixedSteps.CallAll();

    internal void RunUpdates() => updates.CallAll();

    /// <summary>Advances clips and particles.</summary>
    internal void Animate() => animations.CallAll();

    internal void RunLateUpdates() => lates.CallAll();

    internal void DestroyLater(LiveObject target, float seconds)
    {
        if (seconds <= 0)
            MarkDestroyed(target);
        toDestroy.Add((target, seconds <= 0 ? float.NegativeInfinity : Clock.Seconds + seconds));
    }

    /// <summary>Tears down what was destroyed in this frame, and what has reached the end of its destroy delay.</summary>
    internal void RemoveDestroyed()
    {
        // Callbacks may destroy more: that waits for the next frame's end, as everything destroyed after this point does.
        int count = toDestroy.Count, kept = 0;
        for (int i = 0; i < count; i++)
        {
            (LiveObject target, float at) = toDestroy[i];
            if (at > Clock.Seconds)
                toDestroy[kept++] = toDestroy[i];
            else if (target is SceneObject { IsDisposed: false } sceneObject)
                sceneObject.DestroyNow();
            else if (target is Component { IsDisposed: false } component)
                component.DestroyNow();
        }
        toDestroy.RemoveRange(kept, count - kept);
    }

    private static void MarkDestroyed(LiveObject target)
    {
        if (target is SceneObject sceneObject)
            sceneObject.MarkDestroyed();
        else if (target is Component component)
            component.MarkDestroyed();
    }
}
