/// <summary>A marker arrow that stays upright, turns with the main camera and is drawn over everything in the world.</summary>
public class UI_CP_arrow01_A_faceCamera : Component
{
    private const int OverlayQueue = 4000;

    private Camera? faceCamera;

    protected override void OnCreate()
    {
        if (Owner.ChildCount > 0)
            Owner.Child(0).Get<Renderer>()?.Material?.RenderQueue = OverlayQueue;
    }

    protected override void OnEnabled() => faceCamera = Camera.Main ?? faceCamera;

    protected override void OnUpdate()
    {
        if (faceCamera == null)
        {
            faceCamera = Camera.Main;
            return;
        }
        Vector3 away = Owner.Position - faceCamera.Owner.Position;
        Owner.Rotation = Quaternion.LookAt(new(away.X, 0, away.Z));
    }
}
