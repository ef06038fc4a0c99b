namespace Hollowmere.Ui;

/// <summary>
/// Shows one logistics track and keeps the view up to date. The template determines what is shown: each module in it fills one area.
/// </summary>
public sealed class LogisticsTrackView : RefreshingView, ISubjectCard
{
    readonly List<LogisticsTrackModule> _modules = [];

    LogisticsTrackDefinition? _definition;

    public Subject? Subject => _definition == null
        ? null
        : Subject.Of(Context.Definitions.Get<ArticleDefinition>(_definition.ArticleId), "GLD219".Translate());

    /// <summary>Returns the track for an article, or null if the player can't have it yet.</summary>
    public static LogisticsTrackDefinition? FindOpenTrack(int articleId, PresentationContext context) =>
        context.HasFeature(Feature.LogisticsCenter)
        && context.Definitions.Find<LogisticsTrackDefinition>(track => track.ArticleId == articleId) is { } found
        && found.GetLockText(context) == null
            ? found
            : null;

    public void Init(LogisticsTrackDefinition definition)
    {
        _definition = definition;
        Refresh();
    }

    protected override void WhenCreated()
    {
        RefreshOn<LogisticsEvents.ITrackEvent>(e => e.TrackId == _definition?.Id);
        RefreshOn<LogisticsEvents.ITrackTrainEvent>(e => e.TrackId == _definition?.Id);
        RefreshOn<SlotEvents.OnSlotPurchased>(e => e.Id == _definition?.SlotListId);
        RefreshOn<WarehouseEvents.OnArticleChanged>(e => e.ArticleId == _definition?.ArticleId);
        RefreshOn<BoostEvents.OnBoostCategoryChanged>();
    }

    protected override void Refresh()
    {
        if (_definition == null) return;
        var data = Context.GetModel<ILogisticsModel>().Get(_definition.Id);
        if (_modules.Count == 0) GetAllInChildren(_modules, inactive: true);
        foreach (var module in _modules) module.Init(_definition, data);
        RefreshAt(data?.CollectableFrom > Context.ServerTime ? data.CollectableFrom : null);
    }
}

/// <summary>One area of a track's card.</summary>
public abstract class LogisticsTrackModule : OrvelKestraBehavior<PresentationContext>
{
    protected LogisticsTrackDefinition Definition { get; private set; } = null!;

    /// <summary>Null until the player has bought the track.</summary>
    protected TrackData? Data { get; private set; }

    protected virtual bool IsVisible => true;

    public void Init(LogisticsTrackDefinition definition, TrackData? data)
    {
        (Definition, Data) = (definition, data);
        Object.Active = IsVisible;
        if (Object.Active) OnInitialize();
    }

    protected abstract void OnInitialize();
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
        (int)decimal.Ceiling(power * ArticleUtils.GetMultiplier(context.GameModel, track.ArticleId));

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
