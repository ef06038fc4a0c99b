namespace Hollowmere.Presentation;

/// <summary>Connects the game to the server and to other services, and is the environment of the models.</summary>
public sealed partial class MainContext : ModuleContext<HollowmereApplication>, IKestraUpdateContext, IModelEnvironment, IModelClient
{
    const string LogTag = nameof(MainContext);

    readonly ServerLink _server = Host.Current.Get<ServerLink>();
    GameModelContext _gameModelContext = null!;
    LoginContext _loginContext = null!;
    KibanaLogHandler _kibanaLogHandler = null!;

    /// <summary>Raised when the player is logged in, and texts and settings are ready.</summary>
    public readonly record struct OnLoginSucceded : IEvent;

    public SessionInfo SessionInfo { get; } = new();
    public BackendFacade Backend { get; private set; } = null!;
    public ServiceProvider Services { get; } = new();
    public DwhService DwhService { get; private set; } = null!;
    public QorinDwhEventTracking EventTracking { get; private set; } = null!;
    public FirebaseManager Firebase { get; private set; } = null!;
    public FirebaseAnalyticsManager FirebaseAnalytics { get; private set; } = null!;
    public IAnalytics Analytics { get; } = PlatformServices.Current.Analytics is { } service
        ? new Analytics(service)
        : new DummyAnalytics();
    public NotificationsService NotificationsService { get; private set; } = null!;
    public InAppPurchasesService InAppPurchasesService { get; private set; } = null!;
    public ErrorResponseDataHandler Errors { get; private set; } = null!;

    /// <summary>Whether it is certain which account plays, so that data for this player alone may be sent.</summary>
    public bool AccountRestoreFinished { get; private set; }

    public DateTime ServerTime => Backend.GetTime();

    AppConfig AppConfig => CommonApplication!.AppConfig;

    public override void Init()
    {
        Log.Logger.TracesAll = AppConfig.IsDevelopment;
        Log.Logger.Filter = AppConfig.IsDevelopment ? LogType.Log : LogType.Warning;

        WireContents.Register(typeof(GameModelContext).Assembly);
        _gameModelContext = CommonApplication!.GetContext<GameModelContext>();
        _gameModelContext.Environment = this;
        Errors = new ErrorResponseDataHandler(CommonApplication);
        Errors.SetSuccessor(_gameModelContext.CommandsExecutor);

        Backend = new BackendFacade(AppConfig.LogUrl, CreateClientInformation(), Errors, WarnOfLostConnection);
        Backend.BackendTime.Leapt += OnTimeLeapt;
        Backend.PageNotOpened = HandOver;
        Backend.SetDeviceId(AppConfig.DeviceId);
        Log.Debug("DeviceId " + Backend.DeviceFingerprint, LogTag);      // the server's log names the device like this
        DwhService = new DwhService(Backend.CommonHeaders);
        EventTracking = new QorinDwhEventTracking(DwhService);
        Firebase = new FirebaseManager(new OrvelFirebase(Backend));
        FirebaseAnalytics = new FirebaseAnalyticsManager(Analytics, EventAggregator);
        _loginContext = new LoginContext(Backend);
        if (AppConfig.ForceDeviceIdLogin) _loginContext.ForceDeviceId();
        _kibanaLogHandler = new KibanaLogHandler(AppConfig.IsDevelopment ? LogLevel.Debug : LogLevel.Warning, Backend);
        NotificationsService = new NotificationsService(_gameModelContext, EventTracking, Backend);
        InAppPurchasesService = new InAppPurchasesService(this, _gameModelContext);
        ProcessApplicationUrl(PlatformServices.Current.OpeningUrl);
    }

    public void TickUpdate() => Backend.Update();

    static void HandOver(string url)
    {
        Device.Clipboard = url;
        FloatingNotificationTextProvider.ShowText("settings.no_browser".Translate());
    }

    /// <summary>
    /// Adjusts the timers when the server's time has jumped. Until now, the server has used the old time. With its next answer, which is
    /// requested at once, it sends everything that is due by the new time.
    /// </summary>
    void OnTimeLeapt(double seconds)
    {
        CommonApplication?.Scheduler?.Skip(seconds);
        Backend.ForceHeartbeat();
    }

    public override void Dispose()
    {
        _kibanaLogHandler.Dispose();
        NotificationsService.Dispose();
        InAppPurchasesService.Dispose();
        // Has the server restarted if it has ended: after repeated crashes, it would come back too late by itself.
        if (Backend.HasRest) _ = _server.Find?.Invoke();
        Backend.Dispose();
        _server.Keep(Backend.DeliverRest);
        Firebase.Dispose();
        FirebaseAnalytics.Dispose();
        DwhService.Dispose();
        _usercentrics?.ConsentUpdated -= OnConsentUpdated;
    }

    /// <summary>Finds the server and learns its addresses.</summary>
    public async Task<ResponseData> GetEndpoints()
    {
        SendStep(LoadStep.GetEndpointsStarted);
        var response = await Backend.GetEndpointsAsync(await FindApi());
        if (response.Success) await _server.DeliverRests();
        SendStep(LoadStep.GetEndpointsFinished, response.Success);
        return response;
    }

    public async Task<LoginResponse> Login()
    {
        SendStep(LoadStep.LoginStarted);
        var response = await _loginContext.Login();
        SessionInfo.LoginData = response.Data;
        SendStep(LoadStep.LoginFinished, response.Success);
        return response;
    }

    /// <summary>Called when the player is in the game. If a link has invited them back, its gift is requested now.</summary>
    public void PostStartInitialization()
    {
        NotificationsService.Initialize();
        EventTracking.SendSystemInfo();
        EventTracking.SendAdvertisingIdentifier();
        EventTracking.SendCapabilities();
        EventTracking.SendDeviceInfo(Backend.ClientInformation.Language, _gameModelContext.Definitions.Version);
        CheckAndTryRestoreAccount(() =>
        {
            AccountRestoreFinished = true;
            ReengagementCode.TryProcessReengagementLink(PlatformServices.Current.OpeningUrl, _gameModelContext.Definitions);
            ReengagementCode.SendReengagementCodes(Backend);
        });
    }

    /// <summary>
    /// Reports a step of the start to the server, to the progress bar, and to the error handler, which tells the player what has failed.
    /// </summary>
    public void SendStep(LoadStep step, bool succeeded = true)
    {
        if (succeeded) StartProgress.Count(step);
        Errors.FailedStepKey = StartProgress.FailureFrom(step, Errors.FailedStepKey);
        EventTracking.SendLoadTimeEvent(LoadAction.Preloader, step);
    }

    /// <summary>
    /// Restores the player's account. Only players who use the platform's older sign-in are asked for the new one; for all others nothing
    /// is shown.
    /// </summary>
    void CheckAndTryRestoreAccount(Action finishedAction)
    {
        var restore = new RestoreAccountController(CommonApplication!);
        if (PlatformServices.Current.GameService == null || restore.IsAccountConnected) finishedAction();
        else restore.Init(
            silent: !LoginHandler.IsAccountConnected(Backend.Login.Profile?.LoginTypes, useGoogleGames: false), finishedAction);
    }

    ClientInformation CreateClientInformation() => new(AppConfig.ClientStore, AppConfig.ClientVersion, null);

    /// <summary>Handles the link that has opened the game. Only the game's own links may log somebody in.</summary>
    void ProcessApplicationUrl(string urlString)
    {
        if (AppConfig.ValidUrls.Any(prefix => urlString.StartsWith(prefix, StringComparison.Ordinal)))
            _loginContext.TryProcessImpersonateLink(urlString);
    }

    async Task<string> FindApi()
    {
        if (AppConfig.ApiUrl is { Length: > 0 } url) return url;
        var find = _server.Find
            ?? throw new InvalidOperationException("There is no server: neither an address nor one that came with the game.");
        return (await find()).AbsoluteUri;
    }
}
