namespace Engine;

/// <summary>
/// Takes what the player does with an object: the pointer needs a <see cref="BoxCollider"/> there, keys go to the object
/// pressed last. Drags and the wheel go on to objects above until one takes them.
/// </summary>
public abstract class Control : Component
{
    /// <summary>Whether it takes drags and the wheel itself.</summary>
    protected internal virtual bool HandlesDrags => false;

    /// <summary>For a control that takes drags in some directions only, and leaves the others and the wheel to those above.</summary>
    protected internal virtual bool HandlesDrag(Vector2 direction) => HandlesDrags;

    /// <summary>The mouse has come or gone.</summary>
    protected internal virtual void OnHover(bool isOver)
    {
    }

    protected internal virtual void OnPress(bool isDown)
    {
    }

    /// <summary>Pressed and let go on the same object.</summary>
    protected internal virtual void OnClick()
    {
    }

    protected internal virtual void OnDoubleClick()
    {
    }

    /// <summary>Keys go to it from now on, or no longer.</summary>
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

    /// <param name="moved">Since the last call, in units of the screen's root.</param>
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

    /// <summary>Something has been dragged here and let go.</summary>
    protected internal virtual void OnDrop(SceneObject dragged)
    {
    }

    protected internal virtual void OnKey(Key key)
    {
    }

    /// <summary>Characters as the player's keyboard and language make them.</summary>
    protected internal virtual void OnType(string text)
    {
    }

    /// <summary>One of the keys that lead from one thing to the next: the arrows and Tab.</summary>
    protected internal virtual void OnNavigate(Key key)
    {
    }

    /// <summary>Moved with the middle button held.</summary>
    protected internal virtual void OnPan(Vector2 moved)
    {
    }

    /// <summary>The mouse has rested on it for a while, or has gone on.</summary>
    protected internal virtual void OnTooltip(bool isShown)
    {
    }
}
