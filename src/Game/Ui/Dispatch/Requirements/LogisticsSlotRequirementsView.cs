namespace Hollowmere.Ui;

/// <summary>
/// Shows what a job, a destination or a place on a logistics track requires of a train, with one icon for each requirement.
/// </summary>
public sealed class LogisticsSlotRequirementsView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Transform _requirementsParent = null!;
    [Wire] PrefabProvider<JobRequirementBehaviour> _prefabProvider = new();

    /// <summary>Whether to show the names of regions after their numbers.</summary>
    [Wire] bool _namesRegions;

    /// <summary>Whether to show only the lowest of several allowed rarities, for cards without room for all of them.</summary>
    [Wire] bool _onlyLowestRarity;

    public void Init(IEnumerable<JobRequirementData> requirements)
    {
        ClearRequirements();
        InitRequirements(requirements);
    }

    public void ClearRequirements() => _prefabProvider.ReturnChildren(_requirementsParent, Context);

    void InitRequirements(IEnumerable<JobRequirementData> requirements)
    {
        if (_onlyLowestRarity)
            requirements = requirements
                .OrderBy(static one => one.Type == TrainRequirement.Rarity ? one.Value : 0).DistinctBy(static one => one.Type);
        foreach (var requirement in requirements)
        {
            var wish = Context.Pool.Retrieve(_prefabProvider.GetPrefab(requirement.Type ?? ""), _requirementsParent);
            (wish as JobRegionRequirementBehaviour)?.IsNamed = _namesRegions;
            wish?.Init(requirement);
        }
    }
}
