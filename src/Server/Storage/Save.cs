using SQLitePCL;

namespace Hollowmere.Server;

/// <summary>The one file that keeps every player. Only the model thread uses it.</summary>
sealed class Save : IDisposable
{
    readonly SQLiteConnection _file;

    /// <param name="path">The file; it is made when there is none.</param>
    /// <param name="beforeUpdate">Runs before the tables of an older game are changed.</param>
    public Save(string path, Action<Save> beforeUpdate)
    {
        _file = new(path);
        _file.ExecuteScalar<string>("PRAGMA journal_mode = WAL");
        _file.Execute("PRAGMA synchronous = FULL");
        int version = _file.ExecuteScalar<int>("PRAGMA user_version");
        if (version == SaveSchema.Versions.Length) return;
        if (version > SaveSchema.Versions.Length) throw new InvalidDataException("This save was written by a newer version of the game.");
        if (version > 0) beforeUpdate(this);
        _file.RunInTransaction(() =>
        {
            foreach (string statement in SaveSchema.Versions.Skip(version).SelectMany(static statements => statements))
                _file.Execute(statement);
            _file.Execute($"PRAGMA user_version = {SaveSchema.Versions.Length}");
        });
    }

    public long LastId => SQLite3.LastInsertRowid(_file.Handle);

    /// <summary>All or nothing, and on the disk when this returns.</summary>
    public T InTransaction<T>(Func<T> work)
    {
        _file.Execute("BEGIN");
        try
        {
            var result = work();
            _file.Execute("COMMIT");
            return result;
        }
        catch
        {
            // On a full disk SQLite has taken everything back already, and a second time would hide the reason.
            if (raw.sqlite3_get_autocommit(_file.Handle) == 0) _file.Execute("ROLLBACK");
            throw;
        }
    }

    public int Execute(string statement, params object?[] values) => _file.Execute(statement, values);

    public List<T> Query<T>(string statement, params object?[] values) where T : new() => _file.Query<T>(statement, values);

    public T? First<T>(string statement, params object?[] values) where T : class, new() =>
        _file.Query<T>(statement, values).FirstOrDefault();

    /// <summary>A number of the whole save; 0 until it is set.</summary>
    public long Number(string name) => _file.ExecuteScalar<long>("SELECT value FROM meta WHERE name = ?", name);

    public void Set(string name, long value) => Execute("INSERT OR REPLACE INTO meta VALUES (?, ?)", name, value);

    public void CopyTo(string path) => Execute("VACUUM INTO ?", path);

    public void Dispose() => _file.Dispose();
}
