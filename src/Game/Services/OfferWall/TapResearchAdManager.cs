namespace Hollowmere.Presentation;

/// <summary>Pays players for their answers to surveys. What they earn is reported to the server, not to the game.</summary>
public interface ISurveyService
{
    /// <summary>Returns false on failure.</summary>
    Task<bool> Configure(string apiToken, string playerId);
    bool CanShow(string placement);

    /// <summary>Shows the surveys. The task ends when the player leaves them.</summary>
    Task Show(string placement);
}

/// <summary>The settings of the survey service. A build that contains them shows surveys in place of the partners' offers.</summary>
[Wire]
public sealed class TapResearchConfiguration : DataAsset
{
    public string ApiToken { get; set; } = "";
    public string PlacementId { get; set; } = "";
}

/// <summary>Shows surveys where the game would show the partners' offers. There are no promotions for them.</summary>
public sealed class TapResearchAdManager(TapResearchConfiguration configuration) : ManagerBase, IOfferWallManager
{
    const string LogTag = nameof(TapResearchAdManager);

    readonly ISurveyService? _service = PlatformServices.Current.Surveys;
    bool _isInitialized;

    public OfferWallPopupLocas InfoPopupLocas { get; } = new("GUI1042", "GUI1043", "GUI1041");
    public OfferWallPromotionData? Promotion => null;

    public override void Init()
    {
        if (_service != null) Configure(_service).Forget();
    }

    /// <summary>Does nothing: the service keeps its surveys ready by itself.</summary>
    public void Init(string placement) { }

    public string GetPlacement() => configuration.PlacementId;
    public bool IsAvailable(string placement) => _isInitialized && _service!.CanShow(placement);

    public void Show(string placement, Action<string> onFailed)
    {
        if (IsAvailable(placement)) ShowSurveys(placement).Forget();
        else onFailed(_isInitialized ? $"There are no surveys for placement {placement}." : "The surveys are not initialized.");
    }

    async Task Configure(ISurveyService service)
    {
        _isInitialized = await service.Configure(configuration.ApiToken, Context.GetModel<IPlayerModel>().Id!);
        if (_isInitialized) Context.EventAggregator.TriggerAsync(new AdEvents.OnOfferWallAvailable(true));
        else Log.Error("The surveys could not be initialized.", LogTag);
    }

    async Task ShowSurveys(string placement)
    {
        Log.Debug($"Shows surveys for placement {placement}", LogTag);
        await _service!.Show(placement);
        Log.Debug($"Left the surveys for placement {placement}", LogTag);
    }
}
