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
            using var trial = new FileStream(
                Path.Combine(folder, Path.GetRandomFileName()), FileMode.CreateNew, FileAccess.Write,
                FileShare.None, 0, FileOptions.DeleteOnClose);
            trial.Write(new byte[LeastMegabytes << 20]);
            return folder;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException or ArgumentException)
        {
            throw new UnplayableException(
                $"The game cannot save in {path}: it needs a folder that it may write in, with {LeastMegabytes} MB free ({problem.Message}).");
        }
    }
}
