namespace Hollowmere.Ui;

/// <summary>From the regions back to the station.</summary>
public sealed class GoToStationButton : FeatureHudButton
{
    protected override bool HasContent => Context.Screens.ActiveScreen == ScreenEnum.LocalMap;

    protected override void OnClick() => Context.ScreenNavigator.NavigateToStation(UseTransition.Yes, InterstitialPlacement.EnterStation);

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        RegisterEvent<OnScreenChangedEvent>(_ => Refresh());
    }
}
