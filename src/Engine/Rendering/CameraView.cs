namespace Engine;

/// <summary>A snapshot of a camera for this frame.</summary>
public struct CameraView
{
    /// <summary>Null for the window.</summary>
    public RenderTarget? Target;

    /// <summary>The region of the target that it renders to, in pixels.</summary>
    public Rect Viewport;

    public ClearMode Clear;
    public Color Background;
    public Vector3 Position;
    public Matrix WorldToCamera;
    public Matrix Projection;
}
