using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>
/// Lets the game end properly when the X server is gone, because the session or the server itself ended. Xlib exits the program then, in
/// the middle of whatever call it was in; this handler runs just before that.
/// </summary>
static unsafe class DisplayLossHandler
{
    const string Xlib = "libX11.so.6";

    static Action? _farewell;

    /// <param name="farewell">Runs once, on the thread of the window.</param>
    public static void Install(Action farewell)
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
