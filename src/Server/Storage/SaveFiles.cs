namespace Hollowmere.Server;

/// <summary>A save on the disk: the file itself and the two that SQLite keeps beside it while it is open.</summary>
static class SaveFiles
{
    const UnixFileMode Owner = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    static readonly string[] Endings = ["", "-wal", "-shm", "-journal"];

    public static void Delete(string path)
    {
        foreach (string ending in Endings) File.Delete(path + ending);
    }

    /// <summary>Renames a save within its folder: nothing of a player is ever deleted.</summary>
    /// <returns>The new path.</returns>
    public static string SetAside(string path, string reason)
    {
        string folder = Path.GetDirectoryName(path)!;
        string aside = Enumerable.Range(1, int.MaxValue).Select(number => Path.Combine(folder, $"{reason}-{number}.sqlite"))
            .First(name => !Array.Exists(Endings, ending => File.Exists(name + ending)));
        foreach (string ending in Endings)
            if (File.Exists(path + ending)) File.Move(path + ending, aside + ending);
        return aside;
    }

    /// <summary>
    /// Renames what is in the way of a save: a folder of that name, which is the player's own, and files beside the save that may not be
    /// written. SQLite can do without those, since the save itself has everything that is acknowledged.
    /// </summary>
    public static void MakeRoom(string path)
    {
        foreach (string barred in Endings.Select(ending => path + ending)
            .Where(name => name == path ? Directory.Exists(name) : IsForbidden(name)))
        {
            string aside = Enumerable.Range(1, int.MaxValue).Select(number => $"{barred} ({number})")
                .First(static name => !Path.Exists(name));
            Directory.Move(barred, aside);
            Log.Warning($"{barred} made room for the save. It is kept as {aside}.", nameof(SaveFiles));
        }
    }

    /// <summary>Creates an empty file if there is none, and lets only its owner use it, where files have rights.</summary>
    public static void MakePrivate(string path)
    {
        if (!File.Exists(path)) new FileStream(path, FileMode.CreateNew).Dispose();
        try
        {
            if (!OperatingSystem.IsWindows() && File.GetUnixFileMode(path) != Owner) File.SetUnixFileMode(path, Owner);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Some network folders and foreign drives have no rights for single files. There, the rights of the folder have to do.
        }
    }

    /// <summary>Waits while another program has locked the file exclusively, on systems where that is possible.</summary>
    public static void AwaitOthers(string path, TimeSpan timeout) => SpinWait.SpinUntil(() => !IsTaken(path), timeout);

    static bool IsTaken(string path) => TryOpen(path, FileAccess.Read)?.GetType() == typeof(IOException);

    static bool IsForbidden(string path) => TryOpen(path, FileAccess.ReadWrite) is UnauthorizedAccessException;

    /// <returns>Why the file cannot be opened; null if it can, or does not exist.</returns>
    static Exception? TryOpen(string path, FileAccess access)
    {
        try
        {
            if (Path.Exists(path)) new FileStream(path, FileMode.Open, access, FileShare.ReadWrite | FileShare.Delete).Dispose();
            return null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return error;
        }
    }

    /// <summary>Whether the next try may succeed. A statement that SQLite refuses, or a missing file, is a mistake of ours.</summary>
    public static bool IsDiskError(Exception error) => error switch
    {
        SQLiteException { Result: SQLite3.Result.Error or SQLite3.Result.Constraint or SQLite3.Result.Misuse } => false,
        FileNotFoundException or DirectoryNotFoundException => false,
        _ => error is SQLiteException or IOException,
    };
}
