namespace Engine.Desktop;

/// <summary>
/// Decodes a sound file little by little. Files come from whatever server the player has named, and the sound library's own
/// decoders write past their memory when one is damaged: so it is only ever given samples.
/// </summary>
internal abstract class SoundDecoder : IDisposable
{
    private const int LowestRate = 8000, HighestRate = 192000;

    public int Channels { get; protected init; }

    /// <summary>Samples a second, for each channel.</summary>
    public int Rate { get; protected init; }

    /// <summary>Null when the file is of another kind, or too damaged to have a sound.</summary>
    public static SoundDecoder? Open(byte[] file)
    {
        SoundDecoder decoder = OggPages.AreIn(file) ? new VorbisDecoder(file)
            : Mp3Decoder.IsFor(file) ? new Mp3Decoder(file)
            : new WavDecoder(file);
        if (decoder is { Channels: 1 or 2, Rate: >= LowestRate and <= HighestRate } && decoder.Read(stackalloc short[2]) > 0)
        {
            decoder.Rewind();
            return decoder;
        }
        decoder.Dispose();
        return null;
    }

    /// <summary>Decodes the next samples, those of both channels by turns.</summary>
    /// <returns>Their number; less than there is room for only at the end.</returns>
    public abstract int Read(Span<short> samples);

    /// <summary>The next samples are again the first ones.</summary>
    public abstract void Rewind();

    public virtual void Dispose()
    {
    }

    protected static short ToSample(float value) => (short)Math.Clamp(MathF.Round(value * 32768), short.MinValue, short.MaxValue);
}
