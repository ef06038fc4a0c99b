namespace Hollowmere.DevTools;

/// <summary>Goes to places without checking whether the player may go there.</summary>
public sealed class TravelDemo : OrvelKestraBehavior<PresentationContext>
{
    [Wire] int _region = 1;

    public void ToRegion() => Context.ScreenNavigator.NavigateToRegion(Context.Definitions.Get<RegionDefinition>(_region));
    public void ToStation() => Context.ScreenNavigator.NavigateToStation();
    public void ToDock() => Context.ScreenNavigator.NavigateToDock();
}
