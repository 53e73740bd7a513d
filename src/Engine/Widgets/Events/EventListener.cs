/*
 * Turns the overridable input events of a control into assignable delegates, so other code can
 * react to an object without subclassing Control. Callers obtain the shared instance through Of
 * and attach callbacks; each override then passes its event on with Owner in front. The attached
 * callbacks also decide whether drags and the wheel stop here or bubble up.
 */
namespace Engine;

/// <summary>Forwards the events of one object to callbacks, which get the object first. Null callbacks are skipped.</summary>
public sealed class EventListener : Control
{
    /// <summary>
    /// Since Of returns an existing listener, assigning with = drops callbacks that others
    /// attached; += keeps them.
    /// </summary>
    public Action<SceneObject>? Click, DoubleClick, DragStart, DragEnd;
    public Action<SceneObject, bool>? Hover, Press, Select, Tooltip;
    public Action<SceneObject, float>? Scroll;
    public Action<SceneObject, Vector2>? Drag, Pan;

    /// <summary>They get the dragged object too.</summary>
    public Action<SceneObject, SceneObject>? DragOver, DragOut, Drop;

    public Action<SceneObject, Key>? KeyDown, Navigate;

    /// <summary>
    /// Computed on each read, so attaching or clearing a callback changes the routing. Any one of
    /// the four claims both drags and the wheel: with only Scroll set, drags stop here too and do
    /// nothing.
    /// </summary>
    protected internal override bool HandlesDrags => Drag is not null || DragStart is not null || DragEnd is not null || Scroll is not null;

    /// <summary>The object's listener, added if it is missing.</summary>
    public static EventListener Of(SceneObject sceneObject) => sceneObject.Get<EventListener>() ?? sceneObject.Add<EventListener>();

    protected internal override void OnClick() => Click?.Invoke(Owner);
    protected internal override void OnDoubleClick() => DoubleClick?.Invoke(Owner);
    protected internal override void OnHover(bool isOver) => Hover?.Invoke(Owner, isOver);
    protected internal override void OnPress(bool isDown) => Press?.Invoke(Owner, isDown);
    protected internal override void OnSelect(bool isSelected) => Select?.Invoke(Owner, isSelected);
    protected internal override void OnTooltip(bool isShown) => Tooltip?.Invoke(Owner, isShown);
    /// <summary>
    /// The value stays unscaled: three notches up arrive as 0.3.
    /// </summary>
    protected internal override void OnScroll(float notches) => Scroll?.Invoke(Owner, notches);
    protected internal override void OnPan(Vector2 moved) => Pan?.Invoke(Owner, moved);
    protected internal override void OnDragStart() => DragStart?.Invoke(Owner);
    protected internal override void OnDrag(Vector2 moved) => Drag?.Invoke(Owner, moved);
    protected internal override void OnDragEnd() => DragEnd?.Invoke(Owner);
    protected internal override void OnDragOver(SceneObject dragged) => DragOver?.Invoke(Owner, dragged);
    protected internal override void OnDragOut(SceneObject dragged) => DragOut?.Invoke(Owner, dragged);
    protected internal override void OnDrop(SceneObject dragged) => Drop?.Invoke(Owner, dragged);
    protected internal override void OnKey(Key key) => KeyDown?.Invoke(Owner, key);
    protected internal override void OnNavigate(Key key) => Navigate?.Invoke(Owner, key);
}
