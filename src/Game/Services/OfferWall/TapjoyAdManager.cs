namespace Hollowmere.Presentation;

/// <summary>Shows offers of partners. Their rewards are reported to the server, not to the game.</summary>
public interface IOfferWallService
{
    /// <summary>Returns false on failure, as does <see cref="Request"/>.</summary>
    Task<bool> Connect(string playerId, bool hasConsent);
    Task<bool> Request(string placement);

    /// <summary>Ends when the player leaves the offers.</summary>
    Task Show(string placement);
}

public interface IOfferWallManager
{
    /// <summary>The promotion that runs now.</summary>
    OfferWallPromotionData? Promotion { get; }

    /// <summary>Asks for the offers of a placement.</summary>
    void Init(string placement);
    bool IsAvailable(string placement);
    void Show(string placement, Action<string> onFailed);
    string GetPlacement();
}

/// <summary>Keeps the offers of each placement ready. Without a service none ever is.</summary>
public sealed class TapjoyAdManager : ManagerBase, IOfferWallManager
{
    const string PromotionPlacement = "PromotionOfferWall", ConsentTemplate = "B1DLe54jui-X";

    enum State { Requested, Ready, Failed }

    readonly IOfferWallService? _service = PlatformServices.Current.OfferWall;
    readonly Dictionary<string, State> _offerWalls = [];
    bool _isInitialized;

    public OfferWallPromotionData? Promotion =>
        Model.Promotion is { } promotion && promotion.IsActive(Context.ServerTime) ? promotion : null;

    IOfferWallModel Model => Context.GetModel<IOfferWallModel>();

    public override void PostInit()
    {
        if (_service != null) Connect(_service).Forget();
    }

    public string GetPlacement() => (Promotion is { } promotion ? promotion.Placement ?? PromotionPlacement : Model.DefaultPlacement)
        + (Context.GetModel<IGameModel>().Environment == "prod" ? "" : "_test");

    public void Init(string placement)
    {
        if (_isInitialized && _offerWalls.GetValueOrDefault(placement, State.Failed) == State.Failed) Request(placement).Forget();
    }

    public bool IsAvailable(string placement)
    {
        Init(placement);
        return _offerWalls.GetValueOrDefault(placement) == State.Ready;
    }

    public void Show(string placement, Action<string> onFailed)
    {
        if (IsAvailable(placement)) ShowContent(placement).Forget();
        else onFailed($"OfferWall for placement {placement} never initialized!");
    }

    async Task Connect(IOfferWallService service)
    {
        var config = Context.AppConfig;
        bool hasConsent = !config.RequireConsent || config.Consents.Contains(new(ConsentTemplate, true));
        _isInitialized = await service.Connect(Context.GetModel<IPlayerModel>().Id!, hasConsent);
        Init(GetPlacement());
    }

    async Task Request(string placement)
    {
        _offerWalls[placement] = State.Requested;
        Track(placement, OfferWallStateEvent.RequestedAction);
        bool isReady = await _service!.Request(placement);
        _offerWalls[placement] = isReady ? State.Ready : State.Failed;
        if (isReady) TriggerEventAsync(new AdEvents.OnOfferWallAvailable(true));
        else Track(placement, OfferWallStateEvent.FailedAction, errorCode: -1);
    }

    /// <summary>Shows the offers of a placement, and requests new ones afterwards.</summary>
    async Task ShowContent(string placement)
    {
        _offerWalls[placement] = State.Requested;
        SetOverlay(placement, isOpen: true);
        try
        {
            await _service!.Show(placement);
        }
        finally
        {
            SetOverlay(placement, isOpen: false);
            await Request(placement);
        }
    }

    void SetOverlay(string placement, bool isOpen)
    {
        Context.Music.SetAdOverlayMute(isOpen);
        Context.Sounds.SetAdOverlayMute(isOpen);
        Track(placement, isOpen ? OfferWallStateEvent.OpenedAction : OfferWallStateEvent.ClosedAction);
    }

    void Track(string placement, string action, int errorCode = 0) =>
        Context.EventTracking.Send(new OfferWallStateEvent(placement, action, errorCode));
}

public sealed partial class PresentationContext
{
    public IOfferWallManager OfferWall => GetManager<TapjoyAdManager>()!;
}
