namespace Hollowmere.Ui;

/// <summary>
/// Shows what a job, a destination or a place on a logistics track requires of a train, with one sign for each requirement.
/// </summary>
public sealed class LogisticsSlotRequirementsView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Transform _requirementsParent = null!;
    [Wire] PrefabProvider<JobRequirementBehaviour> _prefabProvider = new();

    /// <summary>Whether to show the names of regions instead of their numbers.</summary>
    [Wire] bool _namesRegions;

    /// <summary>Shows the requirements. If several rarities are allowed, only the lowest is shown.</summary>
    public void Init(IEnumerable<JobRequirementData> requirements)
    {
        ClearRequirements();
        InitRequirements(requirements);
    }

    public void ClearRequirements() => _prefabProvider.ReturnChildren(_requirementsParent, Context);

    void InitRequirements(IEnumerable<JobRequirementData> requirements)
    {
        foreach (var requirement in requirements
            .OrderBy(static one => one.Type == TrainRequirement.Rarity ? one.Value : 0).DistinctBy(static one => one.Type))
        {
            var wish = Context.Pool.Retrieve(_prefabProvider.GetPrefab(requirement.Type ?? ""), _requirementsParent);
            (wish as JobRegionRequirementBehaviour)?.IsNamed = _namesRegions;
            wish?.Init(requirement);
        }
    }
}
