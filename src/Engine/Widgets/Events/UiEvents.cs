namespace Engine;

/// <summary>Global UI input state: where the pointer is, and hooks that are raised for every event of every object.</summary>
public static class UiEvents
{
    public static Action<SceneObject>? Click, DoubleClick, DragStart, DragEnd;
    public static Action<SceneObject, bool>? Hover, Press, Select, Tooltip;
    public static Action<SceneObject, float>? Scroll;
    public static Action<SceneObject, Vector2>? Drag, Pan;

    /// <summary>The receiving object, then the dragged one.</summary>
    public static Action<SceneObject, SceneObject>? DragOver, DragOut, Drop;

    public static Action<SceneObject, Key>? KeyDown, Navigate;

    /// <summary>How far, in window pixels.</summary>
    public static Action<Vector2>? MouseMove;

    private static SceneObject? selected;

    /// <summary>The object that the pointer is on, or null.</summary>
    public static SceneObject? UnderPointer { get; internal set; }

    /// <summary>Whether the last press was on an object. One that wasn't belongs to the world behind the UI.</summary>
    public static bool IsPressOnScreen { get; internal set; }

    /// <summary>Whether the last press quickly repeated a click at the same spot, and is meant for what was there then.</summary>
    public static bool IsPressRepeated { get; internal set; }

    /// <summary>The object that is being dragged, or null.</summary>
    public static SceneObject? Dragged { get; internal set; }

    /// <summary>Where the pointer was last, in window pixels.</summary>
    public static Vector2 Position { get; internal set; }

    /// <summary>The same in the world, on the plane of the widgets.</summary>
    public static Vector3 WorldPosition
    {
        get
        {
            if (UiCamera.Main is not { } camera)
                return default;
            Vector3 point = camera.FromScreen(new(Position.X, Position.Y, 0));
            return new(point.X, point.Y, 0);
        }
    }

    /// <summary>The object with the keyboard focus: the one pressed last, or set here.</summary>
    public static SceneObject? Selected
    {
        get => selected == null ? null : selected;
        set
        {
            if (selected == value)
                return;
            SceneObject? before = selected;
            selected = value;
            if (before != null)
                Send(before, false, Select, static (control, on) => control.OnSelect(on));
            if (value != null)
                Send(value, true, Select, static (control, on) => control.OnSelect(on));
        }
    }

    /// <summary>An input field has the focus, so keys aren't shortcuts now.</summary>
    public static bool IsTyping => Selected?.Get<InputField>() is { IsActive: true };

    /// <summary>Removes all hooks.</summary>
    public static void ClearHooks()
    {
        (Click, DoubleClick, DragStart, DragEnd) = (null, null, null, null);
        (Hover, Press, Select, Tooltip) = (null, null, null, null);
        (Scroll, Drag, Pan, MouseMove) = (null, null, null, null);
        (DragOver, DragOut, Drop) = (null, null, null);
        (KeyDown, Navigate) = (null, null);
    }

    internal static void Reset()
    {
        ClearHooks();
        (selected, UnderPointer, Dragged, Position, IsPressOnScreen, IsPressRepeated) = (null, null, null, default, false, false);
    }

    /// <summary>Dispatches to an object's active controls, then to the hook.</summary>
    internal static void Send<T>(SceneObject target, T value, Action<SceneObject, T>? hook, Action<Control, T> call)
    {
        for (int i = 0; i < target.Components.Count; i++)
        {
            if (target.Components[i] is Control { IsActive: true } control)
                Guard.Call((control, value, call), static state => state.call(state.control, state.value));
        }
        if (hook is not null)
            Guard.Call((target, value, hook), static state => state.hook(state.target, state.value));
    }

    internal static void Send(SceneObject target, Action<SceneObject>? hook, Action<Control> call) =>
        Send(
            target,
            (hook, call),
            hook is null ? null : static (target, state) => state.hook!(target),
            static (control, state) => state.call(control));
}
