namespace Engine;

/// <summary>
/// Receives an object's input events: pointer events need a <see cref="BoxCollider"/> there, keys go to the object pressed last.
/// Drags and the wheel bubble up the hierarchy until a control handles them.
/// </summary>
public abstract class Control : Component
{
    /// <summary>Whether it handles drags and the wheel itself.</summary>
    protected internal virtual bool HandlesDrags => false;

    /// <summary>
    /// For a control that handles drags in some directions only, and leaves the others and the wheel to its ancestors.
    /// </summary>
    protected internal virtual bool HandlesDrag(Vector2 direction) => HandlesDrags;

    /// <summary>The mouse has entered or left.</summary>
    protected internal virtual void OnHover(bool isOver)
    {
    }

    protected internal virtual void OnPress(bool isDown)
    {
    }

    /// <summary>Pressed and released on the same object.</summary>
    protected internal virtual void OnClick()
    {
    }

    protected internal virtual void OnDoubleClick()
    {
    }

    /// <summary>It has gained or lost the keyboard focus.</summary>
    protected internal virtual void OnSelect(bool isSelected)
    {
    }

    /// <param name="notches">0.1 for each, up is positive.</param>
    protected internal virtual void OnScroll(float notches)
    {
    }

    protected internal virtual void OnDragStart()
    {
    }

    /// <param name="moved">Since the last call, in units of the UI root.</param>
    protected internal virtual void OnDrag(Vector2 moved)
    {
    }

    protected internal virtual void OnDragEnd()
    {
    }

    /// <summary>Something is being dragged over this.</summary>
    protected internal virtual void OnDragOver(SceneObject dragged)
    {
    }

    protected internal virtual void OnDragOut(SceneObject dragged)
    {
    }

    /// <summary>Something has been dropped here.</summary>
    protected internal virtual void OnDrop(SceneObject dragged)
    {
    }

    protected internal virtual void OnKey(Key key)
    {
    }

    /// <summary>Typed characters, after keyboard layout and input language.</summary>
    protected internal virtual void OnType(string text)
    {
    }

    /// <summary>A navigation key: the arrows and Tab.</summary>
    protected internal virtual void OnNavigate(Key key)
    {
    }

    /// <summary>Moved with the middle button held.</summary>
    protected internal virtual void OnPan(Vector2 moved)
    {
    }

    /// <summary>The mouse has rested on it for a while, or has moved away.</summary>
    protected internal virtual void OnTooltip(bool isShown)
    {
    }
}
