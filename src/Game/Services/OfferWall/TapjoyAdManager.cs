namespace Hollowmere.Presentation;

/// <summary>Keeps the offers of each placement ready.</summary>
public sealed class TapjoyAdManager : ManagerBase, IOfferWallManager
{
    const string PromotionPlacement = "PromotionOfferWall", ConsentTemplate = "B1DLe54jui-X";

    readonly IOfferWallService? _service = PlatformServices.Current.OfferWall;
    readonly Dictionary<string, TapjoyOfferWall> _offerWalls = [];
    bool _isInitialized;

    public OfferWallPopupLocas InfoPopupLocas { get; } = new("GUI1696", "GUI1021", "GUI726");

    public OfferWallPromotionData? Promotion =>
        Model.Promotion is { } promotion && promotion.IsActive(Context.ServerTime) ? promotion : null;

    IOfferWallModel Model => Context.GetModel<IOfferWallModel>();

    public override void Init()
    {
        if (_service != null) Connect(_service).Forget();
    }

    public string GetPlacement() => (Promotion is { } promotion ? promotion.Placement ?? PromotionPlacement : Model.DefaultPlacement)
        + (Context.GetModel<IGameModel>().Environment == IGameModel.ProdEnvironment ? "" : "_test");

    public void Init(string placement)
    {
        if (!_isInitialized) return;
        if (!_offerWalls.TryGetValue(placement, out var wall)) _offerWalls[placement] = wall = new(placement, _service!, Context);
        if (wall.IsFailed) wall.Request().Forget();
    }

    public bool IsAvailable(string placement)
    {
        Init(placement);
        return _offerWalls.GetValueOrDefault(placement)?.IsContentReady == true;
    }

    public void Show(string placement, Action<string> onFailed)
    {
        if (IsAvailable(placement)) _offerWalls[placement].Show().Forget();
        else onFailed($"OfferWall for placement {placement} never initialized!");
    }

    async Task Connect(IOfferWallService service)
    {
        var config = Context.AppConfig;
        bool hasConsent = !config.RequireConsent || config.Consents.Contains(new(ConsentTemplate, true));
        _isInitialized = await service.Connect(Context.GetModel<IPlayerModel>().Id!, hasConsent);
        Init(GetPlacement());
    }

    /// <summary>The offers of one placement. They have to be requested before they can be shown.</summary>
    sealed class TapjoyOfferWall(string placementId, IOfferWallService service, PresentationContext context)
    {
        /// <summary>Whether there is nothing to wait for: the offers were not requested yet, or the request has failed.</summary>
        public bool IsFailed { get; private set; } = true;
        public bool IsContentReady { get; private set; }

        public async Task Request()
        {
            IsFailed = false;
            Track(OfferWallStateEvent.RequestedAction);
            IsContentReady = await service.Request(placementId);
            IsFailed = !IsContentReady;
            if (IsContentReady) context.EventAggregator.TriggerAsync(new AdEvents.OnOfferWallAvailable(true));
            else Track(OfferWallStateEvent.FailedAction, errorCode: -1);
        }

        /// <summary>Shows the offers, and requests new ones afterwards.</summary>
        public async Task Show()
        {
            IsContentReady = false;
            SetOverlay(isOpen: true);
            try
            {
                await service.Show(placementId);
            }
            finally
            {
                SetOverlay(isOpen: false);
                await Request();
            }
        }

        void SetOverlay(bool isOpen)
        {
            context.Music.SetAdOverlayMute(isOpen);
            context.Sounds.SetAdOverlayMute(isOpen);
            Track(isOpen ? OfferWallStateEvent.OpenedAction : OfferWallStateEvent.ClosedAction);
        }

        void Track(string action, int errorCode = 0) => context.EventTracking.Send(new OfferWallStateEvent(placementId, action, errorCode));
    }
}
