namespace Engine;

/// <summary>Something that scene objects use and share: a mesh, a texture, a sound, a clip.</summary>
public abstract class Asset : LiveObject
{
    /// <summary>The path under the content folder, without extension; empty for one created in code.</summary>
    public string Id { get; internal set; } = "";

    /// <summary>The device's resource for it, such as a GPU texture; freed with it.</summary>
    [NotForScripts]
    public IDisposable? DeviceResource { get; set; }

    /// <summary>Frees it at once. Unreferenced assets are freed automatically.</summary>
    public override void Destroy()
    {
        IsDestroyed = true;
        IsDisposed = true;
        DeviceResource?.Dispose();
        DeviceResource = null;
    }
}
