namespace Engine;

/// <summary>A sound file, Ogg Vorbis, MP3 or WAV, kept as it is: the device decodes it.</summary>
[method: NotForScripts]
public sealed class Sound(byte[] data) : Asset
{
    public byte[] Data => data;

    /// <summary>Streamed while it plays, as long music is; effects are decoded as a whole.</summary>
    public bool Streams { get; set; }
}
