namespace Qorlith;

/// <summary>Turns its object towards the map's camera, at its own size however its parent is scaled.</summary>
public class ParallelToScreen : Component
{
    protected override void OnStart()
    {
        if (Owner.Parent?.LocalScale is { } scale)
            Owner.LocalScale = new Vector3(1 / scale.X, 1 / scale.Y, 1 / scale.Z);
        Owner.Rotation = Quaternion.LookAt(new Vector3(1, -1, 1));
    }
}
