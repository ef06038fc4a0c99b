namespace Hollowmere.Models.Trains;

/// <summary>Finds the target of a route in the world.</summary>
public static class RouteExtensions
{
    /// <summary>Returns the location of the route's target; 0 for a logistics track and for no route.</summary>
    public static int GetLocationId(this TrainRoute route, IGameModelContext context) => route switch
    {
        { DefinitionId: < 1 } => 0,
        { RouteType: RouteCategory.Job } => context.Definitions.Get<JobLocationDefinition>(route.DefinitionId).LocationId,
        { RouteType: RouteCategory.Destination } => context.Definitions.Get<DestinationDefinition>(route.DefinitionId).LocationId,
        _ => 0
    };

    public static bool Matches(this TrainRoute route, ITripTarget? target) => route.DefinitionId > 0 && target switch
    {
        JobData job => route.RouteType == RouteCategory.Job && job.JobLocationId == route.DefinitionId,
        DestinationData destination =>
            route.RouteType == RouteCategory.Destination && destination.Definition.Id == route.DefinitionId,
        _ => false
    };

    /// <summary>The reference category whose dispatchers the trip occupies.</summary>
    public static int GetContentCategory(this TrainRoute route, IGameModelContext context) => route switch
    {
        { DefinitionId: < 1 } => 0,
        { RouteType: RouteCategory.Job } =>
            ReferenceCategory(context.Definitions.Get<JobLocationDefinition>(route.DefinitionId).Region),
        { RouteType: RouteCategory.Destination } =>
            ReferenceCategory(context.Definitions.Get<DestinationDefinition>(route.DefinitionId).Region),
        { RouteType: RouteCategory.LogisticsTrack } => ContentCategory.Regular,
        _ => 0
    };

    static int ReferenceCategory(Regions.RegionDefinition? region) => region?.ContentCategory.ReferenceCategoryId ?? 0;
}
