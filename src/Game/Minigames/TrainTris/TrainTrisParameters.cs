using Hollowmere.Ui;

namespace Hollowmere.Minigames;

/// <param name="EventId">The event to which the game belongs.</param>
/// <param name="TrainTrisId">The game.</param>
/// <param name="OnClose">When the player leaves it.</param>
[PopupData(PopupIds.TrainTris)]
public readonly record struct TrainTrisParameters(int EventId, int TrainTrisId, Action OnClose);
