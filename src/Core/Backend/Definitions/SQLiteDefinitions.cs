using System.Linq.Expressions;

namespace Definitions;

/// <summary>Reads the rows of a definitions file, which it never changes.</summary>
public abstract class SQLiteDefinitions : IDefinitions, IDisposable
{
    // Dates are written in UTC; read in another form they would be shifted into the machine's time zone.
    const string DateFormat = "yyyy-MM-dd'T'HH:mm:ss'Z'";

    static readonly IJsonParser JsonParser = new JsonParserPolymorph(BackendFacade.JsonSerializerSettings);

    static readonly TimeSpan Start = TimeSpan.FromSeconds(3);
    static Task? _study;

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
        _study ??= Task.Delay(Start).ContinueWith(_ => StudyTables(), TaskScheduler.Default);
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
    /// Has a worker look at the classes of all tables, once: a popup that is the first to ask for one does not wait for that. Not while
    /// the game starts, which needs few of them.
    /// </summary>
    void StudyTables()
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
            // Opening alone reads nothing: a damaged file would be noticed by whoever asks first.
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

    /// <summary>Null, with a line in the log, when the database fails.</summary>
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
