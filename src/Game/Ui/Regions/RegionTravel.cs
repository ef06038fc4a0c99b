namespace Hollowmere.Ui;

/// <summary>The way from a region's card into the region.</summary>
static class RegionTravel
{
    /// <summary>Travels to a region or to a place in it.</summary>
    public static void To(
        PresentationContext context, int regionId, int? locationId = null, LocationParameters parameters = LocationParameters.ZoomIn)
    {
        if (locationId is { } place)
            context.ScreenNavigator.NavigateToLocation(place, parameters, InterstitialPlacement.EnterRegion);
        else
            context.ScreenNavigator.NavigateToRegion(
                context.Definitions.Get<RegionDefinition>(regionId),
                welcomeMessage: !context.GetModel<IRegionModel>().IsVisited(regionId),
                interstitialPlacement: InterstitialPlacement.EnterRegion);
    }
}
