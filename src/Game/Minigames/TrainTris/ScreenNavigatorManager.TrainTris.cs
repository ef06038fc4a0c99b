using Hollowmere.Minigames;

namespace Hollowmere.Presentation;

/// <summary>The way to the wagons that are loaded.</summary>
public sealed partial class ScreenNavigatorManager
{
    /// <summary>Without another wish the player is at his station afterwards.</summary>
    public void ToTrainTris(int eventId, int trainTrisId, Action? onClose = null) =>
        Context.Popups.Open(new TrainTrisParameters(eventId, trainTrisId, onClose ?? (() => NavigateToStationWithoutTransition())));
}
