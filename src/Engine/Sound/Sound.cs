namespace Engine;

/// <summary>A sound file, kept as it is: the device decodes it.</summary>
public sealed class Sound(byte[] data, string extension) : Asset
{
    public byte[] Data => data;

    /// <summary>With its dot, such as ".ogg": it says how to decode the data.</summary>
    public string Extension => extension;

    /// <summary>Streamed while it plays, as long music is; effects are decoded as a whole.</summary>
    public bool Streams { get; set; }
}
