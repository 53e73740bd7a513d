namespace Engine;

/// <summary>
/// Transforms between objects' spaces through the hierarchy. UI roots are far from the world's origin, where floats lack the
/// precision for their small units.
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

    /// <summary>To an ancestor's space, or to world space.</summary>
    private static Matrix Up(SceneObject from, SceneObject? ancestor)
    {
        var chain = new TransformChain();
        for (SceneObject? at = from; at is not null && !ReferenceEquals(at, ancestor); at = at.Parent)
            chain.Add(at);
        return chain.Matrix;
    }
}
