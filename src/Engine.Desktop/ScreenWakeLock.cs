/*
 * Asks the system to keep the display lit, in the way each one offers: a thread state on Windows,
 * a caffeinate process on macOS, an open D-Bus connection elsewhere. Setting IsHeld picks the way
 * and starts or ends the request. If caffeinate can't be started or no session bus is reached, the
 * field for it is null and the game goes on. IsHeld therefore tells what was asked for, not
 * whether the system agreed.
 */
using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>
/// Keeps the screen from going dark while somebody plays without touching anything. The system drops the request when the game ends.
/// </summary>
sealed partial class ScreenWakeLock
{
    const uint Continuously = 0x80000000, Display = 2;

    Process? _watch;
    Bus? _bus;

    public bool IsHeld
    {
        get;
        set
        {
            // A repeated true starts no second process or connection. A request that failed is
            // tried again only after a false in between.
            if (field == value) return;
            field = value;
            // Windows ties a continuous state to the thread that set it, so true and false must
            // come from the same thread. Continuously without Display clears the request.
            if (OperatingSystem.IsWindows()) _ = SetThreadExecutionState(value ? Continuously | Display : Continuously);
            else if (OperatingSystem.IsMacOS()) Watch(value);
            else if (value) _bus = Bus.Open();
            else _bus?.Close();
        }
    }

    void Watch(bool isKept)
    {
        // Dispose only frees the handle and would leave caffeinate running, so Kill comes first.
        if (!isKept) _watch?.Kill();
        _watch?.Dispose();
        try
        {
            // -d keeps the display awake; -w ends caffeinate along with the process of this id, so
            // it doesn't outlive a game that crashes.
            _watch = isKept ? Process.Start("caffeinate", ["-d", "-w", $"{Environment.ProcessId}"]) : null;
        }
        catch (Win32Exception)
        {
            _watch = null;
        }
    }

    [LibraryImport("kernel32")]
    private static partial uint SetThreadExecutionState(uint state);

    /// <summary>Asks a Linux desktop over D-Bus. It keeps the screen lit for as long as the program that asked stays connected.</summary>
    sealed partial class Bus
    {
        const string Library = "libdbus-1.so.3", Saver = "org.freedesktop.ScreenSaver";
        const int Session = 0, Text = 's';

        nint _connection;

        public static Bus? Open()
        {
            // Without the library, the first imported call would throw a DllNotFoundException.
            if (Environment.GetEnvironmentVariable("DBUS_SESSION_BUS_ADDRESS") is null or "" || !NativeLibrary.TryLoad(Library, out _))
                return null;
            // The connection is private because libdbus forbids closing a shared one, and closing
            // it is what ends the request.
            nint connection = Connect(Session, 0);
            if (connection == 0) return null;
            SetExitOnDisconnect(connection, 0);                          // otherwise, the library ends the game when the bus ends
            nint call = NewCall(Saver, "/org/freedesktop/ScreenSaver", Saver, "Inhibit");
            Append(call, "Hollowmere", "Playing");
            // No serial is asked for and the reply with its cookie goes unread, since the request
            // ends by disconnecting.
            Send(connection, call, 0);
            // Send only queues the message, and no loop here would write it out later.
            Flush(connection);
            Release(call);
            return new() { _connection = connection };
        }

        public void Close()
        {
            if (_connection == 0) return;
            // libdbus wants a private connection closed before its last reference is dropped. The
            // zero afterwards makes a second Close harmless.
            Disconnect(_connection);
            ReleaseConnection(_connection);
            _connection = 0;
        }

        /// <summary>
        /// The order of the texts matters: Inhibit expects the program's name, then the reason.
        /// </summary>
        static unsafe void Append(nint call, params ReadOnlySpan<string> texts)
        {
            nint* end = stackalloc nint[16];                             // as large as the library's own iterator, or larger
            BeginAppend(call, end);
            foreach (string text in texts)
            {
                nint copy = Marshal.StringToCoTaskMemUTF8(text);
                // The library takes the address of the string's pointer and copies the text into
                // the message, so the copy can be freed at once.
                AppendBasic(end, Text, &copy);
                Marshal.FreeCoTaskMem(copy);
            }
        }

        [LibraryImport(Library, EntryPoint = "dbus_bus_get_private")]
        private static partial nint Connect(int bus, nint error);

        [LibraryImport(Library, EntryPoint = "dbus_connection_set_exit_on_disconnect")]
        private static partial void SetExitOnDisconnect(nint connection, uint exits);

        [LibraryImport(Library, EntryPoint = "dbus_message_new_method_call", StringMarshalling = StringMarshalling.Utf8)]
        private static partial nint NewCall(string service, string path, string type, string method);

        [LibraryImport(Library, EntryPoint = "dbus_message_iter_init_append")]
        private static unsafe partial void BeginAppend(nint message, nint* iterator);

        [LibraryImport(Library, EntryPoint = "dbus_message_iter_append_basic")]
        private static unsafe partial uint AppendBasic(nint* iterator, int type, nint* value);

        [LibraryImport(Library, EntryPoint = "dbus_connection_send")]
        private static partial uint Send(nint connection, nint message, nint serial);

        [LibraryImport(Library, EntryPoint = "dbus_connection_flush")]
        private static partial void Flush(nint connection);

        [LibraryImport(Library, EntryPoint = "dbus_message_unref")]
        private static partial void Release(nint message);

        [LibraryImport(Library, EntryPoint = "dbus_connection_close")]
        private static partial void Disconnect(nint connection);

        [LibraryImport(Library, EntryPoint = "dbus_connection_unref")]
        private static partial void ReleaseConnection(nint connection);
    }
}
