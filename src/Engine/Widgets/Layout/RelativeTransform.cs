namespace Engine;

/// <summary>
/// Ways from one object's space to another's through the tree. Screens stand far out in the world, where a float has no
/// digits left for their small units.
/// </summary>
internal static class RelativeTransform
{
    public static Matrix Between(SceneObject from, SceneObject to)
    {
        SceneObject? common = from;
        while (common is not null && !ReferenceEquals(common, to) && !to.IsDescendantOf(common))
            common = common.Parent;
        Matrix up = Up(from, common);
        return ReferenceEquals(common, to) ? up : Up(to, common).Inverse * up;
    }

    /// <summary>To an object above, or to the world.</summary>
    private static Matrix Up(SceneObject from, SceneObject? above)
    {
        var way = new TransformChain();
        for (SceneObject? at = from; at is not null && !ReferenceEquals(at, above); at = at.Parent)
            way.Add(at);
        return way.Matrix;
    }
}
