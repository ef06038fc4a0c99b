using System.Text;

namespace Hollowmere;

/// <summary>The folder of the player's files.</summary>
static class DataFolder
{
    const int LeastMegabytes = 4;

    /// <summary>The longest path of the save in bytes: SQLite cannot open longer ones.</summary>
    static readonly int LongestPath = OperatingSystem.IsWindows() ? 240 : 500;

    /// <summary>
    /// Creates the folder if needed and returns its full path. Throws if nothing could be saved there, so that the player learns it before
    /// they play.
    /// </summary>
    public static string Open(string path)
    {
        string folder = Claim(path), server = Claim(Path.Combine(folder, "server")), save = Path.Combine(server, "save.sqlite");
        if (Encoding.UTF8.GetByteCount(save) > LongestPath)
            throw new UnplayableException($"The game cannot save in {path}: the name of that folder is too long.");
        CheckRight(save);
        CheckRight(Path.Combine(server, "lock"));
        return folder;
    }

    static void CheckRight(string file)
    {
        try
        {
            if (File.Exists(file)) new FileStream(file, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite).Dispose();
        }
        catch (UnauthorizedAccessException)
        {
            throw new UnplayableException($"The game cannot save in {file}: that file is read-only, or belongs to somebody else.");
        }
        catch (IOException)
        {
            // Another game is using the file, which is allowed.
        }
    }

    static string Claim(string path)
    {
        try
        {
            string folder = Directory.CreateDirectory(path).FullName;
            new FileStream(Path.Combine(folder, Path.GetRandomFileName()), new FileStreamOptions
            {
                Mode = FileMode.CreateNew,
                Access = FileAccess.Write,
                Options = FileOptions.DeleteOnClose,
                PreallocationSize = LeastMegabytes << 20,                // fails if less is free on the disk; writes nothing
            }).Dispose();
            return folder;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException or ArgumentException)
        {
            throw new UnplayableException(
                $"The game cannot save in {path}: it needs a folder that it may write in, with {LeastMegabytes} MB free.");
        }
    }
}
