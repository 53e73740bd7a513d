/*
 * Finds the enclosing scroll view when enabled, and moves it by a spring so that a child sits in
 * the middle of the clip region. The nearest active child is chosen at the start and after each
 * drag; other code can name one through CenterOn. Everything depends on the view found in
 * OnEnabled: without one, calls do nothing.
 */
namespace Engine;

/// <summary>Makes a scroll view snap so that one of this object's children is centred.</summary>
public sealed class CenterOnChild : Component
{
    public float Strength = 8;

    /// <summary>Raised with each child that becomes centred.</summary>
    public Action<SceneObject>? Centered;

    private ScrollView? view;

    /// <summary>The child that is centred, or being scrolled to the centre.</summary>
    public SceneObject? Child { get; private set; }

    public void CenterOn(SceneObject child)
    {
        if (view == null)
            return;
        Rect visible = view!.Panel.ClipRegion;
        Vector3 at = RelativeTransform.Between(child, view.Owner).Translation, scale = view.Owner.LocalScale;
        // The offset is measured in the view's own space, so its scale converts it to the parent's
        // space that LocalPosition uses: with the middle at 100, the child at 40 and a scale of 2,
        // the view moves by 120.
        Vector3 by = Vector3.Scale(scale, new(visible.Center.X - at.X, visible.Center.Y - at.Y, 0));
        by = view.Direction switch
        {
            ScrollDirection.Vertical => new(0, by.Y, 0),
            ScrollDirection.Horizontal => new(by.X, 0, 0),
            _ => by,
        };
        PanelSpring.Begin(view.Owner, view.Owner.LocalPosition + by, Strength);
        // A repeated child restarts the spring but isn't announced again.
        if (Child == child)
            return;
        Child = child;
        Centered?.Invoke(child);
    }

    /// <summary>Snaps to the child nearest to the centre.</summary>
    public void Recenter()
    {
        if (view == null)
            return;
        Rect visible = view!.Panel.ClipRegion;
        Vector3 middle = view.Owner.ToWorldPoint(new(visible.Center.X, visible.Center.Y, 0));
        SceneObject? nearest = null;
        foreach (SceneObject child in Owner.Children)
        {
            if (child.ActiveInScene && !child.IsDestroyed &&
                (nearest is null || (child.Position - middle).LengthSquared < (nearest.Position - middle).LengthSquared))
                nearest = child;
        }
        if (nearest is not null)
            CenterOn(nearest);
    }

    protected internal override void OnEnabled()
    {
        view = Owner.GetInParents<ScrollView>();
        if (view is null)
            return;
        view.SpringsBack = view.HasMomentum = false;
        view.DragFinished += Recenter;
    }

    protected internal override void OnStart() => Recenter();

    protected internal override void OnDisabled()
    {
        if (view is not null)
            view.DragFinished -= Recenter;
    }
}
