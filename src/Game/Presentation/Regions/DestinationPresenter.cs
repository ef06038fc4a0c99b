namespace Hollowmere.Presentation;

/// <summary>
/// Finds the places where trains fetch an article, and each region's destination for gold that only a limited number of trains may use.
/// </summary>
public sealed class DestinationPresenter : ManagerBase
{
    const int Unlimited = -1;

    readonly Dictionary<int, int> _limitedDestinationByRegionId = [];
    ILookup<int, DestinationDefinition>? _byArticle;

    public IReadOnlyCollection<int> LimitedDestinationIds => _limitedDestinationByRegionId.Values;

    public override void Init()
    {
        var limited =
            Context.Definitions.Get<DestinationDefinition>(static one => one.ArticleId == Articles.Gold && one.TrainLimit != Unlimited);
        foreach (var definition in limited ?? [])
            if (Context.Definitions.Find<RegionDefinition>(definition.RegionId) != null)
                _limitedDestinationByRegionId[definition.RegionId] = definition.Id;
    }

    /// <summary>
    /// Returns the places to which the player can send trains for an article, the nearest first. These include clearings where some of it
    /// lies.
    /// </summary>
    public IEnumerable<ITripTarget> FindSources(int articleId)
    {
        var clearings = new List<JobData>();
        Context.GetModel<IJobModel>().GetJobs(clearings, job => job.JobType.IsDepletable && job.ArticleId == articleId && !job.IsFinished()
            && !job.IsLocked(Context.ServerTime) && Context.Jobs.IsJobValid(job) && Context.GetManager<TripPresenter>()!.HasTrainsFor(job));
        return (_byArticle ??= Context.Definitions.Get<DestinationDefinition>()!.ToLookup(static one => one.ArticleId))[articleId]
            .Select(one => Context.GetModel<IDestinationModel>().ById(one.Id)).OfType<DestinationData>()
            .Where(one => one.IsVisible(Context.GameModel))
            .Concat<ITripTarget>(clearings)
            .OrderBy(static one => one.TravelDuration);
    }

    public DestinationData? LimitedDestinationForRegion(int regionId) =>
        _limitedDestinationByRegionId.TryGetValue(regionId, out int id) ? Context.GetModel<IDestinationModel>().ById(id) : null;
}
