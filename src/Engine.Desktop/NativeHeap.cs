using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>The C library's heap, from which image decoders and the graphics driver allocate.</summary>
internal static unsafe class NativeHeap
{
    /// <summary>M_MMAP_THRESHOLD: blocks from this size on are mapped on their own, and return to the system when freed.</summary>
    private const int MappingThreshold = -3;

    private const int LargeBlock = 256 * 1024;

    /// <summary>
    /// Left alone, Linux's allocator raises its threshold to the largest block freed so far. Each thread that has decoded a texture
    /// then keeps that much for good.
    /// </summary>
    public static void ReturnLargeBlocks()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out nint library)
            && NativeLibrary.TryGetExport(library, "mallopt", out nint setOption))
            ((delegate* unmanaged[Cdecl]<int, int, int>)setOption)(MappingThreshold, LargeBlock);
    }
}
