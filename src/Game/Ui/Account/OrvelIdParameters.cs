namespace Hollowmere.Ui;

[PopupData(PopupIds.OrvelId)]
public sealed record OrvelIdParameters(Action? OnClose = null);

/// <param name="InfoLocaKey">Why the player needs an account here; none for the usual words.</param>
[PopupData(PopupIds.OrvelIdPromotion)]
public sealed record OrvelIdPromotionParameters(string? InfoLocaKey = null);
