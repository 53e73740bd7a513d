namespace Engine;

/// <summary>Accumulates local transforms up the hierarchy.</summary>
internal struct TransformChain()
{
    // Most widgets aren't rotated: then two vectors do the work of matrices.
    private Vector3 move, scale = Vector3.One;
    private Matrix matrix;
    private bool isRotated;

    public readonly Matrix Matrix => isRotated
        ? matrix
        : new() { M00 = scale.X, M11 = scale.Y, M22 = scale.Z, M03 = move.X, M13 = move.Y, M23 = move.Z, M33 = 1 };

    public void Add(SceneObject next)
    {
        if (!isRotated && !next.LocalRotation.Equals(Quaternion.Identity))
        {
            matrix = Matrix;
            isRotated = true;
        }
        if (isRotated)
        {
            matrix = Matrix.FromTransform(next.LocalPosition, next.LocalRotation, next.LocalScale) * matrix;
            return;
        }
        move = next.LocalPosition + Vector3.Scale(next.LocalScale, move);
        scale = Vector3.Scale(next.LocalScale, scale);
    }
}
