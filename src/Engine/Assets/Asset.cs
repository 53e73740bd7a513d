namespace Engine;

/// <summary>Something that scene objects use and share: a mesh, a texture, a sound, a clip.</summary>
public abstract class Asset : LiveObject
{
    /// <summary>The path under the content folder, without extension; empty for one made in code.</summary>
    public string Id { get; internal set; } = "";

    /// <summary>What the device made of it, and frees with it.</summary>
    public IDisposable? DeviceResource { get; set; }

    /// <summary>Frees it at once. Assets that nobody holds any more are freed by themselves.</summary>
    public override void Destroy()
    {
        IsDestroyed = true;
        IsDisposed = true;
        DeviceResource?.Dispose();
        DeviceResource = null;
    }
}
