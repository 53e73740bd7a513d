namespace Engine;

/// <summary>Computes where anchors put the edges of one area.</summary>
/// <param name="owner">The area's object.</param>
/// <param name="current">Its current rectangle, in the parent's space.</param>
internal struct AnchorEdges(SceneObject owner, Rect current)
{
    private float? left, right, bottom, top;

    /// <param name="version">Changes whenever the result does.</param>
    public void Read(Anchor? anchor, bool vertical, bool upper, ref int version)
    {
        if (anchor is null)
            return;
        UiArea? target = anchor.AreaFor(owner);
        if (target is UiRect { HasAnchors: true } other && !ReferenceEquals(other.Owner, owner))
            other.FollowAnchors();
        SceneObject targetObject = target?.Owner ?? anchor.Target ?? owner;
        version = HashCode.Combine(version, targetObject.InstanceId, targetObject.ObserveTransform(), target?.AreaVersion, anchor.Offset);
        Rect area = target?.Area ?? default;
        Matrix toParent = owner.Parent is { } parent ? RelativeTransform.Between(targetObject, parent) : targetObject.LocalToWorld;
        Vector3 low = toParent.TransformPoint(new(area.X, area.Y, 0)), high = toParent.TransformPoint(new(area.Right, area.Top, 0));
        float t = anchor.Relative ?? (upper ? 1 : 0);
        float? edge = anchor.Offset + (vertical ? low.Y + (high.Y - low.Y) * t : low.X + (high.X - low.X) * t);
        if (vertical)
            (bottom, top) = upper ? (bottom, edge) : (edge, top);
        else
            (left, right) = upper ? (left, edge) : (edge, right);
    }

    /// <summary>An edge without an anchor goes along with the other one, or stays.</summary>
    public readonly Rect Resolve()
    {
        float x = left ?? (right - current.Width) ?? current.X, y = bottom ?? (top - current.Height) ?? current.Y;
        return new(x, y, MathF.Max(0, right - x ?? current.Width), MathF.Max(0, top - y ?? current.Height));
    }
}
