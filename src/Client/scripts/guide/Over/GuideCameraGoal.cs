using System.Globalization;

/// <summary>A point that the battle's camera is to reach, at whatever height it has. Without a camera it counts as passed.</summary>
/// <param name="z">Null for the camera's own.</param>
internal sealed class GuideCameraGoal(float x, float? z)
{
    private SceneObject? gameCamera;
    private Vector3 movedir;

    public Vector3 Position => new(x, CameraPosition.Y, z ?? CameraPosition.Z);

    public float Distance => Vector3.Distance(Position, CameraPosition);

    /// <summary>Only on the very line on which the camera set out. One that began at the point has passed it.</summary>
    public bool IsPassed => gameCamera == null || (Direction + movedir).LengthSquared < 1e-10f;

    private Vector3 CameraPosition => gameCamera == null ? default : gameCamera.Position;

    private Vector3 Direction => (Position - CameraPosition).Normalized;

    /// <summary>Reads "x,z" from a step's row.</summary>
    public static GuideCameraGoal Parse(GuideStepBase step) =>
        step.Data._guide_resparam?.Split(',') is [var first, var second, ..] &&
        float.TryParse(first, NumberStyles.Float, CultureInfo.InvariantCulture, out float x) &&
        float.TryParse(second, NumberStyles.Float, CultureInfo.InvariantCulture, out float z)
            ? new GuideCameraGoal(x, z)
            : throw step.Invalid($"needs a point as \"x,z\", not \"{step.Data._guide_resparam}\"");

    /// <summary>Notes from which side the camera comes.</summary>
    public void Begin()
    {
        gameCamera = SceneObject.Find("Main Camera");
        movedir = Direction;
    }

    public void PlaceCamera()
    {
        if (gameCamera != null)
            gameCamera.Position = Position;
    }
}
