namespace Hollowmere.Ui;

/// <summary>To the trains that are out, and away from them.</summary>
public sealed class TrainFleetHudButton : FeatureHudButton
{
    protected override string PopupId => PopupIds.TrainFleet;

    protected override void OnClick()
    {
        if (Context.Popups.IsVisible<TrainFleetPopup>()) Context.Popups.Close<TrainFleetPopup>();
        else Context.Popups.Open(new TrainFleetParameters(ContentCategory.Regular));
    }
}
