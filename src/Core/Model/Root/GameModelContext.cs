namespace Hollowmere.Models;

/// <summary>
/// The root of a player's game model: builds the feature models from the initial data and hands them out,
/// to commands by class, to everyone else by read-only interface.
/// </summary>
public sealed class GameModelContext : ModuleContext<CommonApplication>, IGameModelContext
{
    const string LogTag = nameof(GameModelContext);

    readonly Dictionary<Type, ModelBase> _models = [];
    readonly Dictionary<Type, IReadOnlyModel> _readOnlyModels = [];
    GameDefinitions? _definitions;
    bool _ownsDefinitions;

    public GameModelContext()
    {
        CommandProcessor = new CommandProcessor<GameModelContext>(this, false);
        CommandsExecutor = new CommandsExecutor<GameModelContext>(this, false);
    }

    /// <summary>Must be set before <see cref="LoadData"/>.</summary>
    public IModelEnvironment Environment { get; set; } = null!;

    public ServiceProvider? Services => Environment.Client?.Services;

    public GameDefinitions Definitions => _definitions!;

    public CommandProcessor<GameModelContext> CommandProcessor { get; }

    public CommandsExecutor<GameModelContext> CommandsExecutor { get; }

    public DateTime ServerTime => Environment.ServerTime;

    public bool IsDebug { get; set; }

    /// <summary>The models in building order.</summary>
    public IReadOnlyCollection<ModelBase> Models => _models.Values;

    public override void Init() { }

    /// <summary>Opens a store that belongs to this context.</summary>
    public void LoadDefinitions(string version, string databasePath)
    {
        _definitions = new GameDefinitions(version, databasePath);
        _ownsDefinitions = true;
    }

    /// <summary>Uses a store that other players share. It is not disposed with this context.</summary>
    public void ShareDefinitions(GameDefinitions store)
    {
        _definitions = store;
        _ownsDefinitions = false;
    }

    /// <summary>Builds all models, then links them. Logs an error and returns false if there is nothing to build.</summary>
    public bool LoadData(InitialData? data, IReadOnlyList<Assembly>? sources)
    {
        if (data is null)
            return Fail("Error constructing models: data is null");
        if (sources is null)
            return Fail("Error constructing models: no assemblies were specified");

        var wireStates = new Dictionary<Type, object?>();
        foreach (var source in sources)
            ConstructModels(source, data, wireStates);

        if (_models.Count == 0)
            return Fail("Error constructing models: no suitable classes found in the assemblies specified");

        foreach (var (type, model) in _models)
            model.PostInit(wireStates.GetValueOrDefault(type));
        return true;
    }

    public void RegisterModel(ModelBase model)
    {
        foreach (var type in model.GetType().GetInterfaces())
            if (type != typeof(IReadOnlyModel) && type.IsAssignableTo(typeof(IReadOnlyModel)))
                _readOnlyModels[type] = (IReadOnlyModel)model;
        _models[model.GetType()] = model;
    }

    /// <summary>The model of exactly this class. Null only for a class that is no model of this game.</summary>
    public TModel Get<TModel>() where TModel : ModelBase => (TModel)_models.GetValueOrDefault(typeof(TModel))!;

    public TReadOnlyModel GetReadOnly<TReadOnlyModel>() where TReadOnlyModel : class =>
        (_readOnlyModels.GetValueOrDefault(typeof(TReadOnlyModel)) as TReadOnlyModel)!;

    IReadOnlyModel? IGameModelContext.GetReadOnly(Type type) => _readOnlyModels.GetValueOrDefault(type);

    public override void Dispose()
    {
        if (_ownsDefinitions)
            _definitions?.Dispose();
        _definitions = null;

        ModelBase[] models = [.. _models.Values];
        _models.Clear();
        _readOnlyModels.Clear();
        foreach (var model in models)
            model.Dispose();
    }

    void ConstructModels(Assembly source, InitialData data, Dictionary<Type, object?> wireStates)
    {
        foreach (var type in ModelOrder.ModelsOf(source))
        {
            var dataName = type.GetCustomAttribute<ModelAttribute>()?.DataName;
            if (dataName is null)
            {
                Log.Error($"Model '{type.Name}' is missing {nameof(ModelAttribute)} and will not be created!", LogTag);
                continue;
            }

            var model = (ModelBase)Activator.CreateInstance(type)!;
            data.TryGetValue(dataName, out var wireState);
            wireStates[type] = wireState;
            model.Init(this, wireState);
            RegisterModel(model);
        }

        Log.Debug("Models have been constructed", LogTag);
    }

    static bool Fail(string message)
    {
        Log.Error(message, LogTag);
        return false;
    }

    /// <summary>The consent step at the start of the game has finished.</summary>
    public readonly record struct OnCMPInitialized : IEvent;

    /// <summary>All models are built and linked, and the start of the game may continue.</summary>
    public readonly record struct OnInitialized(IGameModelContext Context) : IEvent;
}
