namespace Hollowmere.Server;

/// <summary>
/// Makes sure that a data folder has only one server. The server's address and key are stored beside the lock, in a file that only the
/// player can read.
/// </summary>
sealed class FolderLock : IDisposable
{
    static readonly TimeSpan TakeTimeout = TimeSpan.FromSeconds(4);

    readonly string _address;
    readonly FileStream _lock;

    FolderLock(string address, FileStream file) => (_address, _lock) = (address, file);

    /// <summary>Returns null if another server uses the folder. Waits for one that is just ending, or still opening its save.</summary>
    public static async Task<FolderLock?> Take(string folder)
    {
        string address = AddressFile(folder);
        for (var started = TimeProvider.System.GetTimestamp(); ; await Task.Delay(50))
        {
            try
            {
                var file = new FileStream(Path.Combine(folder, "lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
                Forget(address);                                         // a server that was killed has left its address
                return new(address, file);
            }
            catch (IOException taken) when (taken.GetType() == typeof(IOException))
            {
                // The other server ends within two seconds after its game.
                if (TimeProvider.System.GetElapsedTime(started) > TakeTimeout && IsWritten(address)) return null;
            }
        }
    }

    /// <summary>Whether the file is complete. A server that has just created it has not written its address yet.</summary>
    static bool IsWritten(string address) => new FileInfo(address) is { Exists: true, Length: > 0 };

    public static string ReadAddress(string folder) => File.ReadAllText(AddressFile(folder));

    public void Tell(string address)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        try
        {
            using var writer = new StreamWriter(_address, options);
            writer.Write(address);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"A second game will not find this server: {error.Message}", nameof(FolderLock));
        }
    }

    public void Dispose()
    {
        Forget(_address);
        _lock.Dispose();
    }

    static void Forget(string address)
    {
        try
        {
            File.Delete(address);
        }
        catch (UnauthorizedAccessException)
        {
            // The file stays because somebody has made it read-only. Only a second game would read it.
        }
    }

    static string AddressFile(string folder) => Path.Combine(folder, "address");
}
