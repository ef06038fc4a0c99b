namespace Hollowmere.Presentation;

/// <summary>Knows where trains fetch a good, and in each region the destination for gold to which only so many may go.</summary>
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

    /// <summary>Of a good, as far as the player can send trains there: also clearings where some lies about. The nearest comes first.</summary>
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
