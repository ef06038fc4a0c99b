namespace Hollowmere.Ui;

/// <summary>Opens the list of the trains that are under way, or closes it if it is open.</summary>
public sealed class TrainFleetHudButton : FeatureHudButton
{
    protected override string PopupId => PopupIds.TrainFleet;

    protected override void OnClick()
    {
        if (Context.Popups.IsVisible<TrainFleetPopup>()) Context.Popups.Close<TrainFleetPopup>();
        else Context.Popups.Open(new TrainFleetParameters(ContentCategory.Regular));
    }
}
