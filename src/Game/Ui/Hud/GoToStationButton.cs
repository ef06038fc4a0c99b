namespace Hollowmere.Ui;

/// <summary>Leads from the regions back to the station.</summary>
public sealed class GoToStationButton : FeatureHudButton
{
    protected override void OnClick() => Context.ScreenNavigator.NavigateToStation(UseTransition.Yes, InterstitialPlacement.EnterStation);
}
