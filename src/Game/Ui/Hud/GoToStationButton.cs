namespace Hollowmere.Ui;

/// <summary>From the regions back to the station.</summary>
public sealed class GoToStationButton : FeatureHudButton
{
    protected override void OnClick() => Context.ScreenNavigator.NavigateToStation(UseTransition.Yes, InterstitialPlacement.EnterStation);
}
