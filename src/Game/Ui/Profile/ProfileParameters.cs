using Hollowmere.Models.Player;

namespace Hollowmere.Ui;

/// <param name="Player">Whose profile is shown.</param>
[PopupData(PopupIds.Profile)]
public sealed record ProfileParameters(PlayerData Player);
