using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>
/// When an X server ends, with the session or by itself, Xlib ends the program in the midst of whatever it asked. Before that, the game
/// can still say goodbye to everybody else.
/// </summary>
static unsafe class LostDisplay
{
    const string Xlib = "libX11.so.6";

    static Action? _farewell;

    /// <param name="farewell">Runs once, on the thread of the window.</param>
    public static void Heed(Action farewell)
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad(Xlib, out _)) return;
        _farewell = farewell;
        SetHandler(&Leave);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Leave(nint display)
    {
        Interlocked.Exchange(ref _farewell, null)?.Invoke();
        return 0;
    }

    [DllImport(Xlib, EntryPoint = "XSetIOErrorHandler")]
    static extern nint SetHandler(delegate* unmanaged[Cdecl]<nint, int> handler);
}
