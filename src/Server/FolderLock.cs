namespace Hollowmere.Server;

/// <summary>One server a data folder. Its address and key lie beside the lock, for the player's eyes only.</summary>
sealed class FolderLock : IDisposable
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(4);

    readonly string _address;
    readonly FileStream _lock;

    FolderLock(string address, FileStream file) => (_address, _lock) = (address, file);

    /// <summary>Null when another server keeps the folder. One that is just ending is waited for.</summary>
    public static async Task<FolderLock?> Take(string folder)
    {
        for (var started = TimeProvider.System.GetTimestamp(); ; await Task.Delay(50))
        {
            try
            {
                return new(AddressFile(folder),
                    new(Path.Combine(folder, "lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
            }
            catch (IOException) when (TimeProvider.System.GetElapsedTime(started) < Patience)
            {
                // It ends within two seconds after its game.
            }
            catch (IOException)
            {
                return null;
            }
        }
    }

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
        catch (IOException error)
        {
            Log.Warning($"A second game will not find this server: {error.Message}", nameof(FolderLock));
        }
    }

    public void Dispose()
    {
        File.Delete(_address);
        _lock.Dispose();
    }

    static string AddressFile(string folder) => Path.Combine(folder, "address");
}
