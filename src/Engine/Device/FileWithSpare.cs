namespace Engine;

/// <summary>A small file of the player's with a spare copy beside it, so that damage to one of them costs nothing.</summary>
sealed class FileWithSpare(string name)
{
    readonly string _path = Path.Combine(Host.Current.DataFolder, name);

    string Spare => _path + ".spare";

    /// <summary>Writes the file and its spare copy. May be called on any thread.</summary>
    public bool TryWrite(byte[] content) => AtomicFile.TryWrite(_path, content) && AtomicFile.TryWrite(Spare, content);

    /// <summary>
    /// Reads the file, or its spare copy if it is damaged or gone. Returns null when nothing was saved yet, or both are lost.
    /// </summary>
    /// <param name="understand">Converts the content; returns null if it is damaged.</param>
    public T? Read<T>(Func<byte[], T?> understand) where T : class
    {
        bool isThere = File.Exists(_path);
        if (!isThere && !File.Exists(Spare)) return null;
        if (Bytes(_path) is { } content && understand(content) is { } value) return value;
        byte[]? spare = Bytes(Spare);
        var saved = spare == null ? null : understand(spare);
        if (isThere) PutAside();
        if (saved != null) AtomicFile.TryWrite(_path, spare);
        Host.Problem(
            $"{_path} is {(isThere ? "damaged" : "gone")}: {(saved != null ? "its spare copy takes its place" : "it starts anew")}.", null);
        return saved;
    }

    static byte[]? Bytes(string path)
    {
        try
        {
            return File.ReadAllBytes(path);
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <summary>Keeps a damaged file under another name, so that somebody can still look into it.</summary>
    void PutAside()
    {
        try
        {
            File.Move(_path, _path + ".damaged", overwrite: true);
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            // The damaged file then stays where it is, until the next write replaces it.
        }
    }
}
