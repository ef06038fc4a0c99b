namespace Hollowmere.Server;

/// <summary>What happens in the world, beside the definitions that say what things are. Read once: it does not change.</summary>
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
