namespace Engine;

/// <summary>
/// A handler of a UI event. The component that raises the event has a list of these; a content file can fill it
/// with methods of components: <code>"clicked": [{"target": "#window", "method": "Close"}]</code>
/// </summary>
[Serialized]
public sealed class UiEventHandler
{
    public Component? Target;

    /// <summary>A public one, which takes no argument or the sender.</summary>
    public string Method = "";

    private Action? action;
    private bool isOnce;

    /// <summary>A callback is called only once, however often it is added.</summary>
    /// <param name="once">Removes it when it is called.</param>
    public static void Add(List<UiEventHandler> handlers, Action action, bool once = false)
    {
        Remove(handlers, action);
        handlers.Add(new() { action = action, isOnce = once });
    }

    public static void Remove(List<UiEventHandler> handlers, Action action) => handlers.RemoveAll(handler => action.Equals(handler.action));

    /// <summary>
    /// Calls all handlers in the order in which they were added. They may change the list: handlers added or removed meanwhile
    /// aren't called.
    /// </summary>
    public static void Raise(List<UiEventHandler> handlers, SceneObject sender)
    {
        if (handlers.Count == 0)
            return;
        foreach (UiEventHandler handler in handlers.ToArray())
        {
            if (!handlers.Contains(handler))
                continue;
            if (handler.isOnce)
                handlers.Remove(handler);
            if (handler.action is not null)
                Guard.Call(handler.action, static action => action());
            else if (handler.Target != null)
                Messages.Call(handler.Target!, handler.Method, sender);
        }
    }
}
