using Hollowmere.Minigames;

namespace Hollowmere.Presentation;

/// <summary>The way to the wagons that are loaded.</summary>
public sealed partial class ScreenNavigatorManager
{
    /// <param name="eventId">The event to which the game belongs.</param>
    /// <param name="trainTrisId">The game.</param>
    /// <param name="onClose">When the player is back where he came from.</param>
    public void ToTrainTris(int eventId, int trainTrisId, Action? onClose = null) =>
        ToMinigame(ScreenEnum.TrainTris, new TrainTrisParameters(eventId, trainTrisId, onClose) { Transition = UseTransition.Yes });
}
