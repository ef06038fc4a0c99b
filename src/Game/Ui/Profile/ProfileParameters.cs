namespace Hollowmere.Ui;

/// <param name="Player">Whose profile is shown.</param>
/// <param name="TabId">None for the first page.</param>
[PopupData(PopupIds.Profile)]
public sealed record ProfileParameters(PlayerData Player, string? TabId = null);
