using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Engine.Desktop;

/// <summary>Loads OpenGL's functions from the system library, for the window's context.</summary>
internal static unsafe class GlFunctions
{
    public static GL Load()
    {
        if (OperatingSystem.IsMacOS())
        {
            nint framework = NativeLibrary.Load("/System/Library/Frameworks/OpenGL.framework/OpenGL");
            return GL.GetApi(name => NativeLibrary.TryGetExport(framework, name, out nint function) ? function : 0);
        }
        bool isWindows = OperatingSystem.IsWindows();
        nint library = NativeLibrary.Load(isWindows ? "opengl32.dll" : "libGL.so.1");
        string finder = isWindows ? "wglGetProcAddress" : "glXGetProcAddressARB";
        var find = (delegate* unmanaged<byte*, nint>)NativeLibrary.GetExport(library, finder);
        return GL.GetApi(name =>
        {
            nint text = Marshal.StringToCoTaskMemUTF8(name);
            nint function = find((byte*)text);
            Marshal.FreeCoTaskMem(text);
            // Windows finds the oldest functions only in the library itself, and returns small numbers for "not found".
            return function is >= -1 and <= 3 && !NativeLibrary.TryGetExport(library, name, out function) ? 0 : function;
        });
    }
}
