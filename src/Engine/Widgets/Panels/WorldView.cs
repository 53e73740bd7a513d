namespace Engine;

/// <summary>The pixels per unit at which a camera shows a world-space panel.</summary>
internal readonly struct WorldView
{
    /// <summary>The cosine of an angle beyond which no usual camera sees.</summary>
    private const float OutOfSight = 0.6f;

    private readonly Matrix toCamera;
    private readonly bool isPerspective;

    /// <summary>For a perspective camera, at a distance of 1.</summary>
    private readonly float pixelsPerUnit;

    public WorldView(SceneObject panel, Camera? camera)
    {
        pixelsPerUnit = panel.WorldScale.Y;
        if (camera is null)
            return;
        isPerspective = !camera.Orthographic;
        toCamera = camera.WorldToCamera * panel.LocalToWorld;
        float halfHeight = isPerspective ? MathF.Tan(camera.FieldOfView * Maths.DegreesToRadians / 2) : camera.OrthographicSize;
        pixelsPerUnit *= Screen.WorldHeight / 2f / halfHeight;
    }

    /// <param name="point">In the panel's space.</param>
    public float PixelsPerUnitAt(Vector3 point)
    {
        if (!isPerspective)
            return pixelsPerUnit;
        Vector3 viewPoint = toCamera.TransformPoint(point);
        // Beside and behind the camera the depth nears 0, which would ask for huge glyphs that are never visible.
        float distance = viewPoint.Length;
        return pixelsPerUnit / MathF.Max(1, viewPoint.Z > distance * OutOfSight ? viewPoint.Z : distance);
    }
}
