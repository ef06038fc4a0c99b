namespace Hollowmere.Ui;

/// <summary>The way from a region's card into the region.</summary>
static class RegionTravel
{
    /// <summary>
    /// Travels to a region or to a place in it. A player who has never been there is welcomed first, and then sees the place.
    /// </summary>
    public static void To(
        PresentationContext context, int regionId, int? locationId = null, LocationParameters parameters = LocationParameters.ZoomIn)
    {
        bool isVisited = context.GetModel<IRegionModel>().IsVisited(regionId);
        if (isVisited && locationId is { } known)
            context.ScreenNavigator.NavigateToLocation(known, parameters, InterstitialPlacement.EnterRegion);
        else
            context.ScreenNavigator.NavigateToRegion(
                context.Definitions.Get<RegionDefinition>(regionId), welcomeMessage: !isVisited,
                interstitialPlacement: InterstitialPlacement.EnterRegion);
        if (!isVisited && locationId is { } place) context.EnqueueAction(ShowPlace, PopupOrder.Last);

        void ShowPlace()
        {
            if (context.ScreenNavigator.IsRegionActive(regionId)) context.ScreenNavigator.NavigateToLocation(place, parameters);
        }
    }
}
