/*
 * Connects two station buildings with their screens: a click leads to the guild or opens the boost
 * shop, and each marker gets OnBuildingClick as its callback, so that it can stand in for the
 * building.
 */
namespace Hollowmere.World;

public sealed class GuildBuilding : FeatureBuilding
{
    protected override void OnClick() => Context.ScreenNavigator.NavigateToGuild();

    protected override void CreateMarker(Transform markerLocation) =>
        Context.Markers.Create<GuildMarker>(markerLocation, (Action)OnBuildingClick);
}

/// <summary>Sells boosts.</summary>
public sealed class InnovationCentreBuilding : FeatureBuilding
{
    protected override void OnClick() => Context.ScreenNavigator.ToBoostShop(open: true);

    protected override void CreateMarker(Transform markerLocation) =>
        Context.Markers.Create<SimpleMarker>(markerLocation)?.Init("feature/ideas", OnBuildingClick);
}
