namespace Engine;

/// <summary>A camera as it stands in this frame.</summary>
public struct CameraView
{
    public RenderTarget Target;

    /// <summary>The part of the target that it draws, in pixels.</summary>
    public Rect Viewport;

    public ClearMode Clear;
    public Color Background;
    public Vector3 Position;
    public Matrix WorldToCamera;
    public Matrix Projection;
}
