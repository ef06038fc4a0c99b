namespace Hollowmere.Ui;

/// <summary>What a job, a destination or a place on a track asks of a train, one sign for each wish.</summary>
public sealed class LogisticsSlotRequirementsView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Transform _requirementsParent = null!;
    [Wire] PrefabProvider<JobRequirementBehaviour> _prefabProvider = new();

    /// <summary>In place of their numbers.</summary>
    [Wire] bool _namesRegions;

    /// <summary>Where several rarities will do, the lowest speaks for them.</summary>
    public void Init(IEnumerable<JobRequirementData> requirements)
    {
        _prefabProvider.ReturnChildren(_requirementsParent, Context);
        foreach (var requirement in requirements.OrderBy(static one => one.Type == TrainRequirement.Rarity ? one.Value : 0).DistinctBy(static one => one.Type))
        {
            var wish = Context.Pool.Retrieve(_prefabProvider.GetPrefab(requirement.Type ?? ""), _requirementsParent);
            (wish as JobRegionRequirementBehaviour)?.IsNamed = _namesRegions;
            wish?.Init(requirement);
        }
    }
}
