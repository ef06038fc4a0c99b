using System.Globalization;
using SQLite;

namespace Hollowmere.Server;

/// <summary>
/// Looks after the save: every start copies it, the last copies of seven days are kept. A damaged save makes room for the newest sound copy
/// and is kept beside it.
/// </summary>
sealed class SaveFolder(string folder, TimeProvider time)
{
    const int KeptCopies = 7;

    readonly string _save = Path.Combine(folder, "save.sqlite");
    readonly string _copies = Directory.CreateDirectory(Path.Combine(folder, "copies")).FullName;

    /// <summary>The name of the copy that had to take the save's place.</summary>
    public string? Restored { get; private set; }

    public Save Open()
    {
        if (File.Exists(_save) && !IsSound(_save)) Restore();
        bool isNew = !File.Exists(_save);
        string today = time.GetUtcNow().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
        var save = new Save(_save, before => Copy(before, today + "-before-update"));
        if (!isNew) Copy(save, today);
        return save;
    }

    /// <summary>The newest first.</summary>
    IEnumerable<string> Copies() => Directory.GetFiles(_copies, "*.sqlite").OrderDescending(StringComparer.Ordinal);

    void Copy(Save save, string name)
    {
        string path = Path.Combine(_copies, name + ".sqlite"), half = path + ".half";
        File.Delete(half);
        save.CopyTo(half);
        File.Move(half, path, overwrite: true);
        foreach (string old in Copies().Skip(KeptCopies)) File.Delete(old);
    }

    void Restore()
    {
        string damaged = Path.Combine(folder,
            $"damaged-{time.GetUtcNow().ToString("yyyy-MM-dd-HHmmss", CultureInfo.InvariantCulture)}.sqlite");
        Log.Error($"The save is damaged. It is kept as {damaged}.", nameof(SaveFolder));
        foreach (string ending in new[] { "", "-wal", "-shm" })
            if (File.Exists(_save + ending)) File.Move(_save + ending, damaged + ending);
        if (Copies().FirstOrDefault(IsSound) is not { } copy) return;
        Restored = Path.GetFileNameWithoutExtension(copy);
        File.Copy(copy, _save);
    }

    static bool IsSound(string path)
    {
        try
        {
            using var file = new SQLiteConnection(path);
            return file.ExecuteScalar<string>("PRAGMA quick_check(1)") == "ok" && file.ExecuteScalar<int>("PRAGMA user_version") > 0;
        }
        catch (SQLiteException)
        {
            return false;
        }
    }
}
