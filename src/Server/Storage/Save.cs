using SQLite;

namespace Hollowmere.Server;

/// <summary>The one file that keeps every player. Only the model thread uses it.</summary>
sealed class Save : IDisposable
{
    readonly SQLiteConnection _file;

    public Save(string path)
    {
        _file = new(path);
        _file.ExecuteScalar<string>("PRAGMA journal_mode = WAL");
        _file.Execute("PRAGMA synchronous = FULL");
        _file.RunInTransaction(() =>
        {
            foreach (string statement in SaveSchema.Statements) _file.Execute(statement);
        });
    }

    /// <summary>All or nothing, and on the disk when this returns.</summary>
    public T InTransaction<T>(Func<T> work)
    {
        T result = default!;
        _file.RunInTransaction(() => result = work());
        return result;
    }

    public int Execute(string statement, params object?[] values) => _file.Execute(statement, values);

    public List<T> Query<T>(string statement, params object?[] values) where T : new() => _file.Query<T>(statement, values);

    public T? First<T>(string statement, params object?[] values) where T : class, new() => _file.Query<T>(statement, values).FirstOrDefault();

    public long LastId => SQLite3.LastInsertRowid(_file.Handle);

    /// <summary>A number of the whole save; 0 until it is set.</summary>
    public long Number(string name) => _file.ExecuteScalar<long>("SELECT value FROM meta WHERE name = ?", name);

    public void Set(string name, long value) => Execute("INSERT OR REPLACE INTO meta VALUES (?, ?)", name, value);

    public void Dispose() => _file.Dispose();
}
