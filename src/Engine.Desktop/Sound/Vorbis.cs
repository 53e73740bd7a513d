using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>The functions of the system's Vorbis library that decode. Each returns 0, or a negative number for an error, unless said otherwise.</summary>
internal static unsafe class Vorbis
{
    private const string Library = "libvorbis.so.0";

    /// <summary>
    /// Callers provide the memory for the library's own structures. The largest has some 200 bytes, and the library can't let it grow
    /// without a new name for itself.
    /// </summary>
    private const int Room = 1024;

    public static bool IsInstalled => NativeLibrary.TryLoad(Library, out _);

    [DllImport(Library, EntryPoint = "vorbis_info_init")]
    public static extern void Init(Info* info);

    [DllImport(Library, EntryPoint = "vorbis_comment_init")]
    public static extern void Init(Comments* comments);

    /// <summary>Reads one of the three packets that a file begins with.</summary>
    [DllImport(Library, EntryPoint = "vorbis_synthesis_headerin")]
    public static extern int ReadHeader(Info* info, Comments* comments, Packet* packet);

    [DllImport(Library, EntryPoint = "vorbis_synthesis_init")]
    public static extern int Init(Synthesis* synthesis, Info* info);

    [DllImport(Library, EntryPoint = "vorbis_block_init")]
    public static extern int Init(Synthesis* synthesis, Block* block);

    [DllImport(Library, EntryPoint = "vorbis_synthesis")]
    public static extern int Decode(Block* block, Packet* packet);

    /// <summary>Adds a decoded block to the output, all of which must have been taken.</summary>
    [DllImport(Library, EntryPoint = "vorbis_synthesis_blockin")]
    public static extern int Add(Synthesis* synthesis, Block* block);

    /// <summary>Returns the number of samples in the output, and an array of them for each channel.</summary>
    [DllImport(Library, EntryPoint = "vorbis_synthesis_pcmout")]
    public static extern int GetOutput(Synthesis* synthesis, float*** channels);

    /// <summary>Removes the first samples from the output.</summary>
    [DllImport(Library, EntryPoint = "vorbis_synthesis_read")]
    public static extern int Take(Synthesis* synthesis, int count);

    [DllImport(Library, EntryPoint = "vorbis_synthesis_restart")]
    public static extern int Restart(Synthesis* synthesis);

    [DllImport(Library, EntryPoint = "vorbis_block_clear")]
    public static extern int Clear(Block* block);

    [DllImport(Library, EntryPoint = "vorbis_dsp_clear")]
    public static extern void Clear(Synthesis* synthesis);

    [DllImport(Library, EntryPoint = "vorbis_comment_clear")]
    public static extern void Clear(Comments* comments);

    [DllImport(Library, EntryPoint = "vorbis_info_clear")]
    public static extern void Clear(Info* info);

    [StructLayout(LayoutKind.Sequential, Size = Room)]
    public struct Info
    {
        public int Version, Channels;
        public nint Rate;
    }

    [StructLayout(LayoutKind.Sequential, Size = Room)]
    public struct Comments;

    [StructLayout(LayoutKind.Sequential, Size = Room)]
    public struct Synthesis;

    [StructLayout(LayoutKind.Sequential, Size = Room)]
    public struct Block;

    [StructLayout(LayoutKind.Sequential)]
    public struct Packet
    {
        public byte* Data;
        public nint Length, IsFirst, IsLast;

        /// <summary>See <see cref="OggPages.Position"/>.</summary>
        public long Position;

        public long Number;
    }
}
