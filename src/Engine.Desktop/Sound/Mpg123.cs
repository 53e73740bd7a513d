using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>The functions of the system's MP3 library that decode. Those that return an int return 0, or another number for an error.</summary>
internal static unsafe class Mpg123
{
    /// <summary>What <see cref="Read"/> returns before a file's first samples, and when it has used up the bytes. Neither is an error.</summary>
    public const int HasNewFormat = -11, NeedsMore = -10;

    /// <summary>Flags: print nothing; end where the rate or the number of channels changes.</summary>
    public const int Quiet = 0x20, OneFormat = 0x1000000;

    /// <summary>For <see cref="AllowFormat"/>.</summary>
    public const int AnyRate = 0, MonoOrStereo = 3, Signed16Bits = 0xD0;

    private const string Library = "libmpg123.so.0";

    public static bool IsInstalled { get; } = NativeLibrary.TryLoad(Library, out _);

    /// <summary>Returns a decoder, or 0.</summary>
    public static nint Create() => Create(0, 0);

    [DllImport(Library, EntryPoint = "mpg123_delete")]
    public static extern void Delete(nint decoder);

    public static int AddFlags(nint decoder, int flags) => SetParameter(decoder, 2, flags, 0);

    /// <summary>Forbids all formats of the samples but those that <see cref="AllowFormat"/> then adds.</summary>
    [DllImport(Library, EntryPoint = "mpg123_format_none")]
    public static extern int AllowNoFormat(nint decoder);

    [DllImport(Library, EntryPoint = "mpg123_format2")]
    public static extern int AllowFormat(nint decoder, nint rate, int channels, int encoding);

    /// <summary>Begins a file, or begins it again. <see cref="Feed"/> then hands over its bytes.</summary>
    [DllImport(Library, EntryPoint = "mpg123_open_feed")]
    public static extern int Open(nint decoder);

    [DllImport(Library, EntryPoint = "mpg123_feed")]
    public static extern int Feed(nint decoder, byte* data, nint length);

    [DllImport(Library, EntryPoint = "mpg123_getformat")]
    public static extern int GetFormat(nint decoder, out nint rate, out int channels, out int encoding);

    /// <summary>Decodes the next samples. The room for them and their length are in bytes.</summary>
    [DllImport(Library, EntryPoint = "mpg123_read")]
    public static extern int Read(nint decoder, short* samples, nint room, out nint length);

    [DllImport(Library, EntryPoint = "mpg123_new")]
    private static extern nint Create(nint processor, nint error);

    [DllImport(Library, EntryPoint = "mpg123_param")]
    private static extern int SetParameter(nint decoder, int parameter, nint value, double number);
}
