namespace Hollowmere.Presentation;

/// <summary>Shows trains on the turntable.</summary>
public sealed partial class ScreenNavigatorManager
{
    public void NavigateToTrainView(TrainDefinition trainDefinition, int? capacity, Action? onClose = null) =>
        ShowTrain(new TrainPreviewParameters(trainDefinition, null, onClose, capacity, ShowNavigation: false));

    /// <param name="showNavigation">Whether the player can step through other trains.</param>
    public void NavigateToTrainView(TrainDefinition definition, TrainData? train, bool showNavigation, Action? onClose = null) =>
        ShowTrain(new TrainPreviewParameters(definition, train, onClose, null, showNavigation));

    void ShowTrain(TrainPreviewParameters parameters)
    {
        var back = ComeBack();
        LoadTurntable();
        Context.Turntable.Screen.SetFullscreen(false, instant: true);
        Context.Popups.Open(parameters, PopupOptions.HideCoveredInstantly, back);
    }
}
