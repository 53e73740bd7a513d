/*
 * Turns one frame of device input into calls on Pointer objects and UiEvents. Update takes either
 * the touch path or the mouse path, then sends the keys. Both paths move a pointer before pressing
 * or releasing it, since Pointer acts on the object found by its last move. Hover, tooltip and pan
 * state lives here and carries over from frame to frame, while clicks and drags are left to
 * Pointer.
 */
namespace Engine;

/// <summary>Translates a frame's mouse, touch and key input into events for objects.</summary>
internal sealed class PointerInput
{
    private const float TooltipSeconds = 0.6f;

    private readonly Pointer mouse = new(-1);
    private readonly List<Pointer> fingers = [];
    private SceneObject? hovered, panned;
    private float restSeconds;
    private bool hasTooltip;

    public void Update(DeviceInput input)
    {
        if (input.Touches.Count > 0 || fingers.Count > 0)
            UpdateFingers(input.Touches);
        else
            UpdateMouse(input);
        SendKeys(input);
    }

    private void UpdateMouse(DeviceInput input)
    {
        // Must be read before the first MoveTo, which overwrites the position of the last frame.
        Vector2 moved = input.Pointer - mouse.Position;
        bool isStill = moved.LengthSquared == 0;
        if (!isStill && UiEvents.MouseMove is { } hook)
            Guard.Call((hook, moved), static state => state.hook(state.moved));
        // It may have come up, gone down and come up again between two frames.
        if (input.Pressed.Contains(Key.LeftButton))
        {
            // A press while the mouse still counts as down means that a release was missed, so the
            // old press ends here first.
            mouse.MoveTo(input.PressedAt);
            if (mouse.IsDown)
                mouse.Release();
            mouse.Press();
        }
        // Also true for a press made in this same frame, so a click shorter than a frame still
        // counts.
        if (mouse.IsDown && !input.Held.Contains(Key.LeftButton))
        {
            mouse.MoveTo(input.ReleasedAt);
            mouse.Release(input.IsReleaseCancelled);
        }
        mouse.MoveTo(input.Pointer);
        SceneObject? over = input.IsPointerOutside ? null : mouse.Over;
        // While the button is down, the hovered object is kept and the tooltip stays hidden.
        Hover(mouse.IsDown ? hovered : over, isStill && !mouse.IsDown);
        Pan(input, moved);
        if (input.Wheel != 0 && over is not null && Pointer.FindDragTarget(over) is { } target)
            UiEvents.Send(target, input.Wheel, UiEvents.Scroll, static (control, notches) => control.OnScroll(notches));
    }

    private void UpdateFingers(List<Touch> touches)
    {
        // Fingers don't hover, so what the mouse has left hovered is told to end.
        Hover(null, isStill: false);
        foreach (Touch touch in touches)
        {
            Pointer? finger = fingers.Find(finger => finger.Id == touch.Id);
            if (finger is null)
                fingers.Add(finger = new(touch.Id));
            finger.MoveTo(touch.Position);
            if (touch.Phase == TouchPhase.Began)
                finger.Press();
            else if (touch.Phase is TouchPhase.Ended or TouchPhase.Cancelled)
                finger.Release(isCancelled: touch.Phase == TouchPhase.Cancelled);
        }
        fingers.RemoveAll(static finger => !finger.IsDown);
    }

    private void Hover(SceneObject? now, bool isStill)
    {
        restSeconds = isStill ? restSeconds + Clock.RealDelta : 0;
        // Has to come before hovered changes, because ShowTooltip sends to the hovered object.
        if (hasTooltip && (!isStill || now != hovered))
            ShowTooltip(false);
        if (now != hovered)
        {
            SceneObject? before = hovered;
            hovered = now;
            restSeconds = 0;
            if (before != null)
                UiEvents.Send(before, false, UiEvents.Hover, static (control, isOver) => control.OnHover(isOver));
            if (now != null)
                UiEvents.Send(now, true, UiEvents.Hover, static (control, isOver) => control.OnHover(isOver));
        }
        // With frames of 0.25 s, a still pointer reaches 0.75 on the third frame after entering,
        // and the tooltip shows.
        if (!hasTooltip && restSeconds >= TooltipSeconds)
            ShowTooltip(true);
    }

    private void ShowTooltip(bool isShown)
    {
        hasTooltip = isShown;
        if (hovered != null)
            UiEvents.Send(hovered!, isShown, UiEvents.Tooltip, static (control, isShown) => control.OnTooltip(isShown));
    }

    private void Pan(DeviceInput input, Vector2 moved)
    {
        // The object is chosen at the press and keeps getting the movement when the pointer leaves
        // it.
        if (input.Pressed.Contains(Key.MiddleButton))
            panned = mouse.Over;
        if (!input.Held.Contains(Key.MiddleButton))
            panned = null;
        if (panned != null && moved.LengthSquared > 0)
            UiEvents.Send(panned!, moved, UiEvents.Pan, static (control, moved) => control.OnPan(moved));
    }

    /// <summary>Characters and keys in the order in which the player typed them.</summary>
    private static void SendKeys(DeviceInput input)
    {
        // Counts the characters already sent. For "ab", Tab, "c", the stroke has TypedBefore 2:
        // [0..2] goes out, then Tab, then [2..3]. If Tab moves the focus, "c" reaches the newly
        // selected object.
        int typed = 0;
        foreach (KeyStroke stroke in input.Strokes)
        {
            SendTyped(input, typed, stroke.TypedBefore);
            typed = stroke.TypedBefore;
            input.CurrentStroke = stroke;
            SendKey(stroke.Key);
            input.CurrentStroke = null;
        }
        SendTyped(input, typed, input.Typed.Count);
    }

    private static void SendKey(Key key)
    {
        // Keys from LeftButton upwards in the enum aren't sent to the selected object.
        if (key >= Key.LeftButton || UiEvents.Selected is not { ActiveInScene: true } selected)
            return;
        UiEvents.Send(selected, key, UiEvents.KeyDown, static (control, key) => control.OnKey(key));
        // Goes to the same object as the key itself, even if its handler has just changed the
        // selection.
        if (key is Key.Up or Key.Down or Key.Left or Key.Right or Key.Tab)
            UiEvents.Send(selected, key, UiEvents.Navigate, static (control, key) => control.OnNavigate(key));
    }

    private static void SendTyped(DeviceInput input, int from, int to)
    {
        // Without an active selected object the characters are dropped, as the caller counts them
        // as sent.
        if (from == to || UiEvents.Selected is not { ActiveInScene: true } selected)
            return;
        string text = string.Concat(input.Typed[from..to]);
        UiEvents.Send(selected, text, null, static (control, text) => control.OnType(text));
    }
}
