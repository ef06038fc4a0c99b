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

    public Save Open()
    {
        bool isDamaged = File.Exists(_save) && IsDamaged();
        var copiedAt = isDamaged ? Restore() : null;
        bool isNew = !File.Exists(_save);
        string today = time.GetUtcNow().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
        var save = new Save(_save, before => Copy(before, today + "-before-update"));
        if (isDamaged) Damage.Note(save, copiedAt);
        else if (!isNew) Copy(save, today);
        return save;
    }

    /// <summary>The newest first.</summary>
    IEnumerable<string> Copies() => Directory.GetFiles(_copies, "*.sqlite").OrderDescending(StringComparer.Ordinal);

    void Copy(Save save, string name)
    {
        string path = Path.Combine(_copies, name + ".sqlite"), half = path + ".half";
        File.Delete(half);
        try
        {
            save.CopyTo(half);
        }
        catch (SQLiteException error) when (error.Result == SQLite3.Result.Full)
        {
            Log.Warning("The disk has no room for a copy of the save.", nameof(SaveFolder));
            File.Delete(half);
            return;
        }
        File.Move(half, path, overwrite: true);
        foreach (string old in Copies().Skip(KeptCopies)) File.Delete(old);
    }

    /// <summary>A file without tables is no damage at the very first start, which may have been cut short.</summary>
    bool IsDamaged() => VersionOf(_save) is not { } version || (version == 0 && Copies().Any());

    /// <summary>When the copy was made that takes the save's place; null when there is none.</summary>
    DateTime? Restore()
    {
        string damaged = Path.Combine(folder,
            $"damaged-{time.GetUtcNow().ToString("yyyy-MM-dd-HHmmss", CultureInfo.InvariantCulture)}.sqlite");
        Log.Error($"The save is damaged. It is kept as {damaged}.", nameof(SaveFolder));
        foreach (string ending in new[] { "", "-wal", "-shm" })
            if (File.Exists(_save + ending)) File.Move(_save + ending, damaged + ending);
        if (Copies().FirstOrDefault(copy => VersionOf(copy) > 0) is not { } sound) return null;
        File.Copy(sound, _save);
        return File.GetLastWriteTimeUtc(sound);
    }

    /// <summary>Null for a damaged file. One that is only out of reach just now is not taken for damaged: that throws.</summary>
    static int? VersionOf(string path)
    {
        try
        {
            using var file = new SQLiteConnection(path);
            return file.ExecuteScalar<string>("PRAGMA quick_check(1)") == "ok" ? file.ExecuteScalar<int>("PRAGMA user_version") : null;
        }
        catch (SQLiteException error) when (error.Result is SQLite3.Result.Corrupt or SQLite3.Result.NonDBFile or SQLite3.Result.Error)
        {
            return null;
        }
    }
}
