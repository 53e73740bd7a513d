/*
 * Stores clips in a binary format and loads them again. Write and the public Read go through the
 * same fields in the same order, so they must change together, along with Version. Read checks
 * each count before it allocates, and the length and enum values before it builds the clip. The
 * format holds no name, so the internal Read takes it from the content file's id.
 */
using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>Clip files: the magic "CLIP", a version, length and wrap mode, the tracks, and the raw samples.</summary>
public static class ClipFile
{
    /// <summary>
    /// Read refuses every other number, lower ones too, so raising it makes existing files
    /// unreadable.
    /// </summary>
    private const int Version = 1;

    public static void Write(Stream stream, Clip clip)
    {
        // The stream stays open, as it belongs to the caller.
        using var writer = new BinaryWriter(stream, Encoding.UTF8, leaveOpen: true);
        writer.Write("CLIP"u8);
        writer.Write(Version);
        writer.Write(clip.Length);
        writer.Write((int)clip.Wrap);
        writer.Write(clip.Tracks.Length);
        foreach (ClipTrack track in clip.Tracks)
        {
            writer.Write(track.Path);
            writer.Write((int)track.Channel);
            writer.Write(track.Member);
        }
        writer.Write(clip.Samples.Length);
        // The values are written as they lie in memory, so the layout of Vector4 is part of the
        // format.
        writer.Write(MemoryMarshal.AsBytes(clip.Samples));
    }

    /// <exception cref="FormatException">The file has another format, or a later version.</exception>
    /// <exception cref="EndOfStreamException">The file is truncated.</exception>
    public static Clip Read(byte[] file)
    {
        if (!file.AsSpan().StartsWith("CLIP"u8))
            throw new FormatException("This is not a clip file.");
        using var reader = new BinaryReader(new MemoryStream(file, 4, file.Length - 4));
        int version = reader.ReadInt32();
        if (version != Version)
            throw new FormatException($"This clip file has version {version}, and only {Version} is known.");
        float length = reader.ReadSingle();
        var wrap = (ClipWrap)reader.ReadInt32();
        // The smallest track takes 6 bytes: one for the length of an empty path, four for the
        // channel and one for an empty member.
        var tracks = new ClipTrack[ReadCount(reader, leastSize: 6)];
        for (int i = 0; i < tracks.Length; i++)
            tracks[i] = new(reader.ReadString(), (ClipChannel)reader.ReadInt32(), reader.ReadString());
        if (!float.IsFinite(length) || length < 0 || !Enum.IsDefined(wrap))
            throw new FormatException("This clip file's length or wrap mode is damaged.");
        if (!Array.TrueForAll(tracks, static track => Enum.IsDefined(track.Channel)))
            throw new FormatException("This clip file has a track of an unknown kind.");
        var samples = new Vector4[ReadCount(reader, Marshal.SizeOf<Vector4>())];
        // The reader takes no more bytes than it needs, so the stream beneath it stands at the
        // first sample.
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(samples.AsSpan()));
        return new Clip(length, wrap, tracks, samples);
    }

    internal static Clip Read(ContentFile file)
    {
        Clip clip = Read(file.ReadBytes());
        clip.Name = Path.GetFileName(file.Id);
        return clip;
    }

    /// <summary>Reads a count that the rest of the file can hold: a corrupt one must not allocate all memory.</summary>
    private static int ReadCount(BinaryReader reader, int leastSize)
    {
        int count = reader.ReadInt32();
        // Dividing avoids the overflow that count * leastSize could have. With 60 bytes left and
        // 16 for each value, 3 pass and 4 don't.
        if (count < 0 || count > (reader.BaseStream.Length - reader.BaseStream.Position) / leastSize)
            throw new EndOfStreamException("This clip file is truncated.");
        return count;
    }
}
