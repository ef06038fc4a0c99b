namespace Hollowmere.Models.Locations;

public static class TripTargetExtensions
{
    /// <summary>Appends the distinct values of the target's requirements of one type.</summary>
    public static void GetRequirements(this ITripTarget? target, string requirementType, List<int> requirements)
    {
        if (target is null) return;
        requirements.AddRange(target.Requirements
            .Where(requirement => requirement.Type == requirementType)
            .Select(requirement => requirement.Value)
            .Distinct());
    }

    public static bool IsGoldDestination(this ITripTarget? target) => target is DestinationData { ArticleId: Articles.Gold };
}
