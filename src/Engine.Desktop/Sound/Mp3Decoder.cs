namespace Engine.Desktop;

/// <summary>Decodes MP3, with the system's library.</summary>
internal sealed unsafe class Mp3Decoder : SoundDecoder
{
    /// <summary>
    /// In bytes. The library gets the file piece by piece, and the file ends at one without sound: megabytes of those, decoded over
    /// and over, would take all of the game's time.
    /// </summary>
    private const int PieceLength = 16384;

    private readonly byte[] file;
    private readonly nint decoder;
    private int next;
    private bool hasSound, hasEnded;

    /// <summary>A damaged file, or a system without the library, leaves <see cref="SoundDecoder.Channels"/> at 0.</summary>
    public Mp3Decoder(byte[] file)
    {
        this.file = file;
        if (!Mpg123.IsInstalled || (decoder = Mpg123.Create()) == 0)
            return;
        _ = Mpg123.AddFlags(decoder, Mpg123.Quiet | Mpg123.OneFormat);
        _ = Mpg123.AllowNoFormat(decoder);
        _ = Mpg123.AllowFormat(decoder, Mpg123.AnyRate, Mpg123.MonoOrStereo, Mpg123.Signed16Bits);
        Rewind();
        if (Mpg123.GetFormat(decoder, out nint rate, out int channels, out _) == 0)
            (Channels, Rate) = (channels, (int)rate);
    }

    /// <summary>Such a file can begin with anything: tags of many kinds, zeros, a part of a frame. So it is what isn't of another kind.</summary>
    public static bool IsFor(ReadOnlySpan<byte> file) => !OggPages.AreIn(file) && !file.StartsWith("RIFF"u8);

    public override int Read(Span<short> samples)
    {
        int count = 0;
        fixed (short* output = samples)
        {
            while (count < samples.Length && !hasEnded)
            {
                int result = Mpg123.Read(decoder, output + count, (samples.Length - count) * sizeof(short), out nint length);
                count += (int)length / sizeof(short);
                hasSound |= length > 0;
                hasEnded = result switch
                {
                    Mpg123.NeedsMore => !hasSound || !Feed(),
                    Mpg123.HasNewFormat => false,
                    _ => result != 0 || length == 0,
                };
            }
        }
        return count;
    }

    public override void Rewind()
    {
        // A tag can be long, as it may have pictures. Its length is in the lower seven bits of four bytes.
        next = HasTag(file) ? 10 + (file[6] << 21 | file[7] << 14 | file[8] << 7 | file[9]) : 0;
        hasEnded = Mpg123.Open(decoder) != 0 || !Feed();
    }

    public override void Dispose()
    {
        if (decoder != 0)
            Mpg123.Delete(decoder);
    }

    private static bool HasTag(ReadOnlySpan<byte> file) => file.Length >= 10 && file.StartsWith("ID3"u8);

    private bool Feed()
    {
        ReadOnlySpan<byte> piece = file.AsSpan(Math.Min(next, file.Length));
        piece = piece[..Math.Min(piece.Length, PieceLength)];
        next += piece.Length;
        hasSound = false;
        fixed (byte* data = piece)
            return piece.Length > 0 && Mpg123.Feed(decoder, data, piece.Length) == 0;
    }
}
