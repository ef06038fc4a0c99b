namespace Hollowmere.Ui;

/// <summary>
/// Shows one logistics track and keeps the view up to date. The template determines what is shown: each module in it fills one area.
/// </summary>
public sealed class LogisticsTrackView : RefreshingView, IVirtualLayoutElement<LogisticsTrackDefinition>, ISubjectCard, IPoolable
{
    readonly List<LogisticsTrackModule> _modules = [];

    /// <summary>Drawn in the track's colour.</summary>
    [Wire] Image? _backgroundImage;

    LogisticsTrackDefinition? _definition;
    bool _isOwned;

    public Subject? Subject => _definition == null
        ? null
        : Subject.Of(Context.Definitions.Get<ArticleDefinition>(_definition.ArticleId), "GLD219".Translate());

    public Component Component => this;

    /// <summary>Returns the track for an article, or null if the player can't have it yet.</summary>
    public static LogisticsTrackDefinition? FindOpenTrack(int articleId, PresentationContext context) =>
        context.HasFeature(Feature.LogisticsCenter)
        && context.Definitions.Find<LogisticsTrackDefinition>(track => track.ArticleId == articleId) is { } found
        && found.GetLockText(context) == null
        && (context.HasBuilding(Feature.LogisticsCenter, RegionQuestConsts.LogisticsCenter)
            || context.GetModel<ILogisticsModel>().Get(found.Id) != null)
            ? found
            : null;

    public bool IsHandled(LogisticsTrackDefinition data) => true;

    public void Init(LogisticsTrackDefinition definition)
    {
        _definition = definition;
        Refresh(TrackInitializationMode.FirstInit);
    }

    public void OnRetrieveFromPool() { }

    public void OnReturnToPool()
    {
        foreach (var module in _modules) module.ReturnToPool();
    }

    protected override void WhenCreated()
    {
        RefreshOn<LogisticsEvents.ITrackEvent>(e => e.TrackId == _definition?.Id);
        RefreshOn<LogisticsEvents.ITrackTrainEvent>(e => e.TrackId == _definition?.Id || !_isOwned);  // a track for sale names a free train
        RefreshOn<SlotEvents.OnSlotPurchased>(e => e.Id == _definition?.SlotListId);
        RefreshOn<WarehouseEvents.OnArticleChanged>(e => e.ArticleId == _definition?.ArticleId || IsLoadWaiting());
        RefreshOn<WarehouseEvents.OnWarehouseChanged>();
        RefreshOn<BoostEvents.OnBoostCategoryChanged>();
        RefreshOn<TrainEvents.OnTrainUpgraded>();
    }

    protected override void Refresh() => Refresh(TrackInitializationMode.Normal);

    /// <summary>Whether there is a load to collect, for which the warehouse needs room.</summary>
    bool IsLoadWaiting() =>
        _definition != null && Context.GetModel<ILogisticsModel>().Get(_definition.Id)?.IsCollectable(Context.ServerTime) == true;

    void Refresh(TrackInitializationMode mode)
    {
        if (_definition == null) return;
        var data = Context.GetModel<ILogisticsModel>().Get(_definition.Id);
        if (mode == TrackInitializationMode.Normal && data != null && !_isOwned) mode = TrackInitializationMode.Purchased;
        _isOwned = data != null;
        if (_modules.Count == 0) GetAllInChildren(_modules, inactive: true);
        foreach (var module in _modules) module.Init(new(data, _definition, mode));
        _backgroundImage?.Color = _definition.BackgroundColor;
        RefreshAt(data?.CollectableFrom > Context.ServerTime ? data.CollectableFrom : null);
    }
}

/// <summary>The reason why the card of a track is updated, which decides whether the change is animated.</summary>
public enum TrackInitializationMode
{
    /// <summary>Something about the track has changed.</summary>
    Normal,

    /// <summary>The card shows another track than before.</summary>
    FirstInit,

    /// <summary>The player has just bought the track.</summary>
    Purchased,
}

/// <param name="Data">Null until the player has bought the track.</param>
public readonly record struct LogisticsTrackModuleParameters(
    TrackData? Data, LogisticsTrackDefinition Definition, TrackInitializationMode Mode);

/// <summary>One area of a track's card.</summary>
public abstract class LogisticsTrackModule : OrvelKestraBehavior<PresentationContext>
{
    protected LogisticsTrackModuleParameters Parameters { get; private set; }
    protected LogisticsTrackDefinition Definition => Parameters.Definition;
    protected TrackData? Data => Parameters.Data;
    protected virtual bool IsVisible => true;

    public void Init(LogisticsTrackModuleParameters parameters)
    {
        Parameters = parameters;
        Object.Active = IsVisible;
        if (Object.Active) OnInitialize();
    }

    public void ReturnToPool()
    {
        OnReturnToPool();
        Parameters = default;
    }

    protected abstract void OnInitialize();
    protected virtual void OnReturnToPool() { }
}

public static class TrackExtensions
{
    /// <summary>Returns the reason why the player can't buy the track yet; null if they can.</summary>
    public static string? GetLockText(this LogisticsTrackDefinition track, PresentationContext context)
    {
        if (context.GetModel<IPlayerModel>().Level < track.LevelFrom) return "GUI078".Translate(track.LevelFrom);
        return track.HasCustomUnlock && !context.GetModel<IUnlockedContentModel>().IsClaimed(track.UnlockedBy, out _)
            ? context.Definitions.Get<UnlockedContentDefinition>(track.UnlockedBy).NameLocaKey.Translate()
            : null;
    }

    /// <summary>Returns the region from which a track takes trains. It is the same for all places of the track.</summary>
    public static RegionDefinition? FindRegion(this LogisticsTrackDefinition track, PresentationContext context) =>
        track.Slots.SelectMany(static slot => slot.Requirements)
            .FirstOrDefault(static wish => wish.Type == TrainRequirement.Region) is { } wish
            ? context.GetModel<IRegionModel>().GetRegionByOrdering(wish.Value)
            : null;

    /// <summary>Returns the amount that trains with this total power bring.</summary>
    public static int GetLoad(this LogisticsTrackDefinition track, int power, PresentationContext context) =>
        (power * ArticleUtils.GetMultiplier(context.GameModel, track.ArticleId)).CeilToInt();

    /// <summary>Returns the price for taking a train off the track, whether it is under way or not.</summary>
    public static Article GetRecallPrice(this LogisticsTrackDefinition track, PresentationContext context) =>
        context.GameModel.GetSpeedUpPrice(track.Duration, 1);

    /// <summary>Returns the boosts that increase what these tracks bring.</summary>
    public static BoostTarget[] GetBoostTargets(this IEnumerable<LogisticsTrackDefinition> tracks, PresentationContext context)
    {
        var articles = tracks.Select(static track => track.ArticleId).ToList();
        return
        [
            BoostTargets.Articles(articles), BoostTargets.ArticleCategoriesFromArticles(context.Definitions, articles),
            BoostTargets.TrainPower, BoostTargets.TrainPowerEra, BoostTargets.TrainPowerSpecific,
        ];
    }
}
