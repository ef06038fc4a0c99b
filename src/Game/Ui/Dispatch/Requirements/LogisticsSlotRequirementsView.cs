namespace Hollowmere.Ui;

/// <summary>What a job, a destination or a place on a track asks of a train, one sign for each wish.</summary>
public sealed class LogisticsSlotRequirementsView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Transform _requirementsParent = null!;
    [Wire] PrefabProvider<JobRequirementBehaviour> _prefabProvider = new();

    public void Init(IEnumerable<JobRequirementData> requirements)
    {
        _prefabProvider.ReturnChildren(_requirementsParent, Context);
        foreach (var requirement in requirements)
            Context.Pool.Retrieve(_prefabProvider.GetPrefab(requirement.Type ?? ""), _requirementsParent)?.Init(requirement);
    }
}
