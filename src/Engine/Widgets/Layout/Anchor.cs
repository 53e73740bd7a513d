namespace Engine;

/// <summary>Ties an edge to a position in another area.</summary>
[Serialized]
public sealed class Anchor
{
    /// <summary>The object with that area; defaults to the nearest ancestor with one.</summary>
    public SceneObject? Target;

    /// <summary>Where in it, from 0 at its left or lower edge to 1; the same edge unless set.</summary>
    public float? Relative;

    /// <summary>Added to that, in units.</summary>
    public float Offset;

    /// <summary>The target's area, or null when the target is only a point.</summary>
    internal UiArea? AreaFor(SceneObject owner)
    {
        for (SceneObject? at = Target == null ? owner.Parent : Target; at is not null; at = at.Parent)
        {
            if (at.Get<UiArea>() is { Area: not null } area)
                return area;
            if (at == Target && at.Get<UiArea>() is null)
                return null;
        }
        return null;
    }
}
