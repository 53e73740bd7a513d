namespace Engine;

/// <summary>Lets a scroll view come to rest only with one of the objects below this one in its middle.</summary>
public sealed class CenterOnChild : Component
{
    public float Strength = 8;

    /// <summary>Told with each object that comes to the middle.</summary>
    public Action<SceneObject>? Centered;

    private ScrollView? view;

    /// <summary>The object in the middle, or on its way there.</summary>
    public SceneObject? Child { get; private set; }

    public void CenterOn(SceneObject child)
    {
        if (view == null)
            return;
        Rect seen = view!.Panel.ClipRegion;
        Vector3 at = RelativeTransform.Between(child, view.Owner).Translation, scale = view.Owner.LocalScale;
        Vector3 by = Vector3.Scale(scale, new(seen.Center.X - at.X, seen.Center.Y - at.Y, 0));
        by = view.Direction switch
        {
            ScrollDirection.Vertical => new(0, by.Y, 0),
            ScrollDirection.Horizontal => new(by.X, 0, 0),
            _ => by,
        };
        PanelSpring.Begin(view.Owner, view.Owner.LocalPosition + by, Strength);
        if (Child == child)
            return;
        Child = child;
        Centered?.Invoke(child);
    }

    /// <summary>Goes to the object that is nearest to the middle.</summary>
    public void Recenter()
    {
        if (view == null)
            return;
        Rect seen = view!.Panel.ClipRegion;
        Vector3 middle = view.Owner.ToWorldPoint(new(seen.Center.X, seen.Center.Y, 0));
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
