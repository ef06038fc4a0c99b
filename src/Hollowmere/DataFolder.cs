namespace Hollowmere;

/// <summary>The folder of the player's files.</summary>
static class DataFolder
{
    const int LeastMegabytes = 4;

    /// <summary>Its full path. Where nothing could be saved, the player hears that before he plays.</summary>
    public static string Open(string path)
    {
        try
        {
            string folder = Directory.CreateDirectory(path).FullName;
            new FileStream(Path.Combine(folder, Path.GetRandomFileName()), new FileStreamOptions
            {
                Mode = FileMode.CreateNew,
                Access = FileAccess.Write,
                Options = FileOptions.DeleteOnClose,
                PreallocationSize = LeastMegabytes << 20,                // fails without the room, and writes nothing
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
