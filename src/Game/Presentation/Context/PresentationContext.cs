namespace Hollowmere.Presentation;

/// <summary>
/// The root of everything that shows the game. It creates the managers and sets them up once the model is there. Through it they read the
/// models, and change them by commands. The class is partial: managers add a property for themselves at the end of their files.
/// </summary>
public sealed partial class PresentationContext : ModuleContext<HollowmereApplication>
{
    const string LogTag = nameof(PresentationContext);

    readonly OrderedDictionary<Type, ManagerBase> _managers = [];

    public IGameModelContext GameModel { get; private set; } = null!;
    public GameObjectPool Pool { get; } = new();
    public ILocalization Localization { get; } = LocalizationConfig.CreateLocalization();

    /// <summary>What is stored on this machine for the current player.</summary>
    public IStorage Storage => PlayerPrefs;

    public AppConfig AppConfig => CommonApplication!.AppConfig;
    public SessionInfo SessionInfo => Main.SessionInfo;
    public IAnalytics Analytics => Main.Analytics;
    public QorinDwhEventTracking EventTracking => Main.EventTracking;
    public NotificationsService NotificationsService => Main.NotificationsService;
    public FloatingNotifications FloatingNotifications => GetManager<FloatingNotifications>()!;
    public TrackingAuthorizationManager TrackingAuthorization => GetManager<TrackingAuthorizationManager>()!;
    public GameDefinitions Definitions => GameModel.Definitions;
    public DateTime ServerTime => Main.ServerTime;
    public bool IsDebug => GameModel.IsDebug;

    public IEnumerable<ManagerBase> Managers => _managers.Values;

    MainContext Main => CommonApplication!.GetContext<MainContext>();

    /// <summary>Returns the manager of exactly this class, or null if there is none.</summary>
    public TManager? GetManager<TManager>() where TManager : ManagerBase => _managers.GetValueOrDefault(typeof(TManager)) as TManager;

    /// <summary>Returns a model by its read-only interface.</summary>
    public TReadOnlyModel GetModel<TReadOnlyModel>() where TReadOnlyModel : class => GameModel.GetReadOnly<TReadOnlyModel>();

    /// <summary>Whether the command would run now.</summary>
    public ValidationResult ValidateCommand(ICommandInputData inputData) => GameModel.CommandProcessor.Validate(inputData);

    /// <summary>Runs a command. The presentation has no other way to change the game.</summary>
    public void ProcessCommand(ICommandInputData inputData) => GameModel.CommandProcessor.Process(inputData);

    /// <summary>Queues an action that opens a popup by itself. It waits until nothing else has the player's attention.</summary>
    public AnnonymousDisposable? EnqueueAction(Action action, PopupOrder turn = PopupOrder.WhenFree) =>
        GetManager<ActionQueue>()!.Add(action, turn);

    public void Register<TManager>(OrvelKestraBehavior<PresentationContext> behaviour) where TManager : ManagerBase
    {
        if (GetManager<TManager>() is { } manager) manager.Register(behaviour);
        else Log.Error($"Failed to register behaviour to {typeof(TManager).Name}. Manager not found!");
    }

    public void OpenSupport(IReadOnlyList<(string Name, string Value)> parameters) => Main.Backend.OpenSupport(parameters);

    public override void Init()
    {
        GameModel = CommonApplication!.GetContext<GameModelContext>();
        InjectPopups();
        CreateManagers();
        Settings.Init();                                                 // the settings are needed before there is a model
        EventAggregator.RegisterOnce<GameModelContext.OnInitialized>(_ => LateInit());
    }

    public override void Dispose()
    {
        foreach (var (_, manager) in _managers) TryDispose(manager);
        if (OfferWall is { } offerWall) TryDispose(offerWall);
        TryDispose(Localization);
    }

    void CreateManagers()
    {
        ManagerBase.Inject(this);                                        // the managers' constructors may already use the context
        foreach (var type in ManagerOrder.ManagersOf(typeof(PresentationContext).Assembly))
            _managers[type] = (ManagerBase)Activator.CreateInstance(type)!;
    }

    /// <summary>Sets up the managers. If one fails, the others must still be set up.</summary>
    void LateInit()
    {
        foreach (var (_, manager) in _managers)
            if (manager != Settings) Guard(manager.Init);
        foreach (var (_, manager) in _managers) Guard(manager.PostInit);
        Guard(CreateOfferWall);
    }

    static void TryDispose(IDisposable member)
    {
        try
        {
            member.Dispose();
        }
        catch (Exception exception)
        {
            Log.Warning($"Something went wrong during dispose! exception={exception}", LogTag);
        }
    }

    static void Guard(Action step)
    {
        try
        {
            step();
        }
        catch (Exception exception)
        {
            Log.Logger.Write(exception, $"[{LogTag}] {step.Target?.GetType().Name}.{step.Method.Name}");
        }
    }
}
