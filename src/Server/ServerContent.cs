namespace Hollowmere.Server;

/// <summary>
/// The tables that only the server needs. They say what happens in the world, while the definitions say what things are. Each is read only
/// once, since it does not change.
/// </summary>
public sealed class ServerContent(string path) : IDisposable
{
    readonly SQLiteConnection _file = new(path, SQLiteOpenFlags.ReadOnly);
    readonly Dictionary<Type, object> _rows = [];

    public IReadOnlyList<T> Get<T>() where T : new()
    {
        if (!_rows.TryGetValue(typeof(T), out object? rows)) _rows[typeof(T)] = rows = _file.Table<T>().ToList();
        return (IReadOnlyList<T>)rows;
    }

    public void Dispose() => _file.Dispose();
}
