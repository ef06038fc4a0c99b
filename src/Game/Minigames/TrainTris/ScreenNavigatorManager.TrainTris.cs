using Hollowmere.Minigames;

namespace Hollowmere.Presentation;

/// <summary>Leads to the game of wagon packing.</summary>
public sealed partial class ScreenNavigatorManager
{
    /// <param name="eventId">The event to which the game belongs.</param>
    /// <param name="onClose">Called when the player is back where they came from.</param>
    public void ToTrainTris(int eventId, int trainTrisId, Action? onClose = null) =>
        ToMinigame(ScreenEnum.TrainTris, new TrainTrisParameters(eventId, trainTrisId, onClose) { Transition = UseTransition.Yes });
}
