namespace Hollowmere.Models.Locations;

[Model("locations")]
public sealed class LocationModel : ModelBase<LocationsSessionData>, ILocationModel
{
    readonly Dictionary<int, int> _locationSkins = [];

    IGuildModel? Guild => Context.GetReadOnly<IGuildModel>();

    protected override void Init(LocationsSessionData? initialData)
    {
        foreach (var skin in initialData?.Skins ?? []) _locationSkins[skin.LocationId] = skin.SkinId;
    }

    public override LocationsSessionData Export() => new()
    {
        Skins =
        [
            .. _locationSkins.OrderBy(entry => entry.Key)
                .Select(entry => new SkinData { LocationId = entry.Key, SkinId = entry.Value }),
        ],
    };

    public int GetLocationSkinId(int locationId) => _locationSkins.GetValueOrDefault(locationId);

    public ILocationContent? GetContent(int locationId)
    {
        var contracts = new List<JobContractData>();
        Context.Get<ContractModel>()
            .GetJobContracts(contracts, contract => contract.LocationId == locationId && contract.IsVisible(Context));
        return contracts.Count > 0 ? contracts[0] : GetTripTargetByLocationId(locationId);
    }

    public ITripTarget? GetTripTargetByLocationId(int id)
    {
        var jobs = new List<JobData>();
        if (IsOfGuild(Context.Definitions.Get<LocationDefinition>(id).Region)) Guild?.GetJobs(jobs, IsShownThere);
        if (jobs.Count == 0) Context.Get<JobModel>().GetJobs(jobs, IsShownThere);
        return jobs.Find(job => !job.IsLocked(Context.ServerTime)) ?? jobs.FirstOrDefault()
            ?? (ITripTarget?)Context.Get<DestinationModel>().ByLocationId(id);

        bool IsShownThere(JobData job) => job.LocationId == id && job.IsShown(Context);
    }

    public ITripTarget? GetTripTargetByRoute(TrainRoute route) => route.RouteType switch
    {
        RouteCategory.Job => GetJob(route.DefinitionId),
        RouteCategory.Destination => Context.Get<DestinationModel>().ById(route.DefinitionId),
        _ => null,
    };

    public void UpdateLocationSkin(int locationId, int skinId)
    {
        _locationSkins[locationId] = skinId;
        TriggerEventAsync(new LocationEvents.OnLocationSkinUpdated(locationId, skinId));
    }

    /// <summary>
    /// Returns the job at a job location. While the game starts, the guild model has no jobs yet, but the job model has the player's
    /// copies.
    /// </summary>
    JobData? GetJob(int jobLocationId) =>
        (IsOfGuild(Context.Definitions.Get<JobLocationDefinition>(jobLocationId).Location.Region)
            ? Guild?.GetJobByJobLocationId(jobLocationId)
            : null)
        ?? Context.Get<JobModel>().GetJobByJobLocationId(jobLocationId);

    static bool IsOfGuild(RegionDefinition region) => region.ContentCategoryId == ContentCategory.Guild;
}
