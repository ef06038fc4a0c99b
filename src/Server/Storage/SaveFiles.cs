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

    /// <summary>Nothing of a player is ever thrown away: the file gets a name of its own beside its place.</summary>
    /// <returns>That name.</returns>
    public static string SetAside(string path, string reason)
    {
        string folder = Path.GetDirectoryName(path)!;
        string aside = Enumerable.Range(1, int.MaxValue).Select(number => Path.Combine(folder, $"{reason}-{number}.sqlite"))
            .First(name => !Array.Exists(Endings, ending => File.Exists(name + ending)));
        foreach (string ending in Endings)
            if (File.Exists(path + ending)) File.Move(path + ending, aside + ending);
        return aside;
    }

    /// <summary>Folders in the place of the files are the player's own: they get other names.</summary>
    public static void MoveFolders(string path)
    {
        foreach (string folder in Endings.Select(ending => path + ending).Where(Directory.Exists))
        {
            string aside = Enumerable.Range(1, int.MaxValue).Select(number => $"{folder} ({number})").First(static name => !Path.Exists(name));
            Directory.Move(folder, aside);
            Log.Warning($"A folder made room for the save. It is kept as {aside}.", nameof(SaveFiles));
        }
    }

    /// <summary>Makes an empty file, or takes an old one from everybody but its owner.</summary>
    public static void MakePrivate(string path)
    {
        if (!File.Exists(path)) new FileStream(path, FileMode.CreateNew).Dispose();
        if (!OperatingSystem.IsWindows() && File.GetUnixFileMode(path) != Owner) File.SetUnixFileMode(path, Owner);
    }

    /// <summary>Waits as long as another program keeps the file for itself, where programs can.</summary>
    public static void AwaitOthers(string path, TimeSpan patience) => SpinWait.SpinUntil(() => !IsTaken(path), patience);

    static bool IsTaken(string path)
    {
        try
        {
            if (File.Exists(path)) new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete).Dispose();
            return false;
        }
        catch (Exception error)
        {
            return error.GetType() == typeof(IOException);
        }
    }

    /// <summary>Of a damaged file SQLite also says that it is read-only, or that the disk is.</summary>
    public static bool IsDamage(SQLiteException error, string path) => error.Result switch
    {
        SQLite3.Result.Corrupt or SQLite3.Result.NonDBFile or SQLite3.Result.Error => true,
        SQLite3.Result.ReadOnly or SQLite3.Result.CannotOpen or SQLite3.Result.IOError => IsWithinReach(path),
        _ => false,
    };

    static bool IsWithinReach(string path)
    {
        try
        {
            using var file = new FileStream(path, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite);
            file.CopyTo(Stream.Null);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }
}
