namespace Corvane.SQLite;

/// <summary>Reads a database that ships with a program.</summary>
public sealed class SQLiteDataService(string databasePath) : IDisposable
{
    readonly SQLiteConnection _connection = new(databasePath, SQLiteOpenFlags.ReadOnly, storeDateTimeAsTicks: true);

    public TableQuery<T> GetTable<T>() where T : SQLiteTable, new() => _connection.Table<T>();

    public T Get<T>(object primaryKeyValue) where T : SQLiteTable, new() => _connection.Get<T>(primaryKeyValue);

    public T? Find<T>(object primaryKeyValue) where T : SQLiteTable, new() => _connection.Find<T>(primaryKeyValue);

    public List<T> Query<T>(string query, params object[] args) where T : SQLiteTable, new() => _connection.Query<T>(query, args);

    public int GetUserVersion() => _connection.ExecuteScalar<int>("pragma user_version");

    public void Dispose() => _connection.Dispose();
}
