namespace Engine;

/// <summary>
/// Someone who wants to know when something has happened. What tells others has a list of these; a content file fills it
/// with methods of components: <code>"clicked": [{"target": "#window", "method": "Close"}]</code>
/// </summary>
[Saved]
public sealed class Notice
{
    public Component? Target;

    /// <summary>It takes no argument, or the object that tells.</summary>
    public string Method = "";

    private Action? action;
    private bool isOnce;

    /// <summary>The same callback is told only once, however often it is added.</summary>
    /// <param name="once">Is taken off the list when it is called.</param>
    public static void Add(List<Notice> notices, Action action, bool once = false)
    {
        Remove(notices, action);
        notices.Add(new() { action = action, isOnce = once });
    }

    public static void Remove(List<Notice> notices, Action action) => notices.RemoveAll(notice => action.Equals(notice.action));

    /// <summary>
    /// Tells all, in the order in which they were added. They may change the list: who comes later isn't told, nor who is off it
    /// by then.
    /// </summary>
    public static void Call(List<Notice> notices, SceneObject sender)
    {
        if (notices.Count == 0)
            return;
        foreach (Notice notice in notices.ToArray())
        {
            if (!notices.Contains(notice))
                continue;
            if (notice.isOnce)
                notices.Remove(notice);
            if (notice.action is not null)
                Guard.Call(notice.action, static action => action());
            else if (notice.Target != null)
                Messages.Call(notice.Target!, notice.Method, sender);
        }
    }
}
