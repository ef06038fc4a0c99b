namespace Hollowmere.Ui;

/// <summary>The way from a region's card into the region.</summary>
static class RegionTravel
{
    const string Placement = "int_enter_region";

    /// <summary>Who has never been there is welcomed first, whatever place he asked for.</summary>
    public static void To(PresentationContext context, int regionId, int? locationId = null)
    {
        bool isVisited = context.GetModel<IRegionModel>().IsVisited(regionId);
        if (isVisited && locationId is { } place) context.ScreenNavigator.NavigateToLocation(place, LocationParameters.ZoomIn, Placement);
        else
            context.ScreenNavigator.NavigateToRegion(
                context.Definitions.Get<RegionDefinition>(regionId), welcomeMessage: !isVisited, interstitialPlacement: Placement);
    }
}
