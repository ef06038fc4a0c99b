using System.Linq.Expressions;

namespace Definitions;

/// <summary>Reads the rows of a definitions file, which it never changes.</summary>
public abstract class SQLiteDefinitions : IDefinitions, IDisposable
{
    // The database contains UTC dates; with any other format they would be converted to the machine's time zone.
    const string DateFormat = "yyyy-MM-dd'T'HH:mm:ss'Z'";

    static readonly IJsonParser JsonParser = new JsonParserPolymorph(BackendFacade.JsonSerializerSettings);

    static readonly TimeSpan MappingDelay = TimeSpan.FromSeconds(3);
    static Task? _loading;

    protected readonly SQLiteConnection Connection;

    readonly Dictionary<Type, object> _singleKeyDefinitionCache = [];
    readonly Dictionary<Type, object> _stringKeyDefinitionCache = [];

    protected SQLiteDefinitions(string version, string databasePath)
    {
        Log.Debug($"Initializing definitions! version={version}");
        Version = version;
        Connection = Open(databasePath);
        DefinitionBase.Inject(this, JsonParser);
        Init();
        _loading ??= Task.Delay(MappingDelay).ContinueWith(_ => LoadMappings(), TaskScheduler.Default);
    }

    public virtual string Version { get; }
    SQLiteDefinitions IDefinitions.Store => this;

    public abstract void Init();

    public T? Find<T>(int key) where T : DefinitionBase, ISingleKeyDefinition, new() =>
        ByKey<int, T>(_singleKeyDefinitionCache, static row => row.Key).GetValueOrDefault(key);

    public T? Find<T>(string key) where T : DefinitionBase, IStringKeyDefinition, new() =>
        ByKey<string, T>(_stringKeyDefinitionCache, static row => row.Key).GetValueOrDefault(key);

    public T? Find<T>(Expression<Func<T, bool>> condition) where T : DefinitionBase, new() =>
        Ask(() => Connection.Table<T>().FirstOrDefault(condition));

    public T Get<T>(int key) where T : DefinitionBase, ISingleKeyDefinition, new() =>
        Find<T>(key) ?? throw new DefinitionNotFoundException(typeof(T), key);

    public T Get<T>(string key) where T : DefinitionBase, IStringKeyDefinition, new() =>
        Find<T>(key) ?? throw new DefinitionNotFoundException(typeof(T), key);

    public List<T>? Get<T>() where T : DefinitionBase, new() => Ask(() => Connection.Table<T>().ToList());

    public List<T>? Get<T>(Expression<Func<T, bool>> condition) where T : DefinitionBase, new() =>
        Ask(() => Connection.Table<T>().Where(condition).ToList());

    public virtual void Dispose()
    {
        Connection.Dispose();
        _singleKeyDefinitionCache.Clear();
        _stringKeyDefinitionCache.Clear();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Creates the mappings of all tables in the background, so that the first popup that uses a table does not wait for its mapping.
    /// Starts with a delay, since the start of the game needs only a few of them.
    /// </summary>
    void LoadMappings()
    {
        foreach (var type in typeof(DefinitionBase).Assembly.GetTypes())
        {
            if (type is { IsAbstract: false, ContainsGenericParameters: false } && type.IsSubclassOf(typeof(DefinitionBase)))
                Connection.GetMapping(type);
        }
    }

    static SQLiteConnection Open(string databasePath)
    {
        var connection = new SQLiteConnection(
            new(databasePath, SQLiteOpenFlags.ReadOnly, storeDateTimeAsTicks: false, dateTimeStringFormat: DateFormat));
        try
        {
            // Opening the file reads nothing. Without this query a damaged file would only be noticed at the first lookup.
            connection.ExecuteScalar<int>("PRAGMA schema_version");
            return connection;
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    Dictionary<TKey, T> ByKey<TKey, T>(Dictionary<Type, object> cache, Func<T, TKey> key)
        where TKey : notnull where T : DefinitionBase, new()
    {
        if (cache.TryGetValue(typeof(T), out object? known)) return (Dictionary<TKey, T>)known;
        var rows = Connection.Table<T>().ToDictionary(key);
        cache.Add(typeof(T), rows);
        return rows;
    }

    /// <summary>Runs a query. If the database fails, logs the error and returns null.</summary>
    protected static T? Ask<T>(Func<T> query) where T : class?
    {
        try
        {
            return query();
        }
        catch (SQLiteException error)
        {
            Log.Error(error.Message, "SQLite");
            return null;
        }
    }
}
