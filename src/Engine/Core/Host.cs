namespace Engine;

/// <summary>
/// Everything that belongs to one running game. A game is created, run and disposed on one thread; the static classes of the engine (Clock,
/// Scenes, Assets …) use the game of the current thread, so that tests can run side by side.
/// </summary>
public sealed class Host : IDisposable
{
    [ThreadStatic]
    static Host? _current;

    static int _places;

    readonly Dictionary<Type, object> _services = [];
    readonly HashSet<(int Uid, string Message)> _told = [];
    object?[] _held = [];
    string? _borrowed;
    Action<string, Exception?> _problem = Tell;
    TimeProvider _time = TimeProvider.System;

    public Host(IDevice device, string content)
    {
        Content = content;
        MachineDevice = device;
        _current = this;
    }

    /// <summary>The content folder, which holds everything of the game that is not code.</summary>
    public string Content { get; }

    /// <summary>The folder of the player's files. The program sets it; a test that doesn't gets a folder of its own.</summary>
    public string DataFolder
    {
        get => field ??= _borrowed = Directory.CreateTempSubdirectory("hollowmere-").FullName;
        set
        {
            Directory.CreateDirectory(value);
            field = value;
        }
    }

    public IDevice MachineDevice { get; }

    /// <summary>Plays the sounds of motions. Without it they are silent.</summary>
    public IAudioPlayable? AudioPlayable { get; set; }

    public static Host Current => _current ?? throw new InvalidOperationException("No game runs on this thread.");
    public static bool Running => _current != null;

    public LoopState Loop { get; } = new();
    public SceneList Scenes { get; } = new();

    /// <summary>Why the game cannot go on; null if it can.</summary>
    public UnplayableException? Failure { get; private set; }

    /// <summary>Where problems of callbacks and content go; each game may put its own logger here.</summary>
    public static Action<string, Exception?> Problem
    {
        get => _current?._problem ?? Tell;
        set => Current._problem = value;
    }

    /// <summary>The clock of this thread's game. It is the machine's, unless another one is set.</summary>
    public static TimeProvider Time
    {
        get => _current?._time ?? TimeProvider.System;
        set => Current._time = value;
    }

    static void Tell(string text, Exception? problem)
    {
        if (problem == null) Logger.Default.Write(LogType.Error, text);
        // An error in content: where the code found it doesn't matter.
        else if (problem is ContentException) Logger.Default.Write(LogType.Error, $"{text} {problem.Message}");
        else Logger.Default.Write(problem, text);
    }

    /// <summary>
    /// Returns the game's only object of this type, which the first call creates. Code that needs it every frame keeps it in a field.
    /// </summary>
    public T Get<T>() where T : class, new()
    {
        if (_services.TryGetValue(typeof(T), out object? known)) return (T)known;
        var made = new T();
        _services[typeof(T)] = made;
        return made;
    }

    /// <summary>Destroys all scenes, so that their objects do what they have to do at the end of every game.</summary>
    public void Leave() => Scenes.Clear();

    public void Dispose()
    {
        Leave();
        foreach (var service in _services.Values) (service as IDisposable)?.Dispose();
        Loop.Dispose();
        MachineDevice.Dispose();
        if (_borrowed != null) Directory.Delete(_borrowed, recursive: true);
        if (_current == this) _current = null;
    }

    internal static int AddPlace() => Interlocked.Increment(ref _places) - 1;

    internal static object? GetPlace(int place) => _current is { _held: var held } && place < held.Length ? held[place] : null;

    internal static void SetPlace(int place, object? value)
    {
        if (_current is not { } host) return;
        if (place >= host._held.Length) Array.Resize(ref host._held, place + 8);
        host._held[place] = value;
    }

    internal static void Invoke(Behaviour b, Callback callback)
    {
        if ((b.OverriddenCallbacks & callback) == 0) return;
        try
        {
            Callbacks.Call(b, callback);
        }
        catch (Exception problem)
        {
            Report(b, problem);
        }
    }

    internal static void Report(Component at, Exception problem) =>
        Report($"{at.Object.Path}: {at.GetType().Name} failed.", at.Uid, problem);

    /// <summary>Reports an exception, but only once for each object and message, since it may be thrown again in every frame.</summary>
    internal static void Report(string text, int uid, Exception problem)
    {
        if (!Ends(problem) && Current._told.Add((uid, problem.Message))) Problem(text, problem);
    }

    /// <summary>Whether an exception ends the game. If so, it becomes the game's <see cref="Failure"/>.</summary>
    internal static bool Ends(Exception problem)
    {
        if (problem is not UnplayableException end) return false;
        Current.Failure ??= end;
        return true;
    }
}
