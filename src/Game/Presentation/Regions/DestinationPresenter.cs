namespace Hollowmere.Presentation;

/// <summary>Knows in each region the destination for gold to which only so many trains may go.</summary>
public sealed class DestinationPresenter : ManagerBase
{
    const int Unlimited = -1;

    readonly Dictionary<int, int> _limitedDestinationByRegionId = [];

    public IReadOnlyCollection<int> LimitedDestinationIds => _limitedDestinationByRegionId.Values;

    public override void Init()
    {
        var limited =
            Context.Definitions.Get<DestinationDefinition>(static one => one.ArticleId == Articles.Gold && one.TrainLimit != Unlimited);
        foreach (var definition in limited ?? [])
            if (Context.Definitions.Find<RegionDefinition>(definition.RegionId) != null)
                _limitedDestinationByRegionId[definition.RegionId] = definition.Id;
    }

    public DestinationData? LimitedDestinationForRegion(int regionId) =>
        _limitedDestinationByRegionId.TryGetValue(regionId, out int id) ? Context.GetModel<IDestinationModel>().ById(id) : null;
}
