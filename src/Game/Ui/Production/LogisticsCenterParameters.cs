namespace Hollowmere.Ui;

/// <param name="TrackId">To be shown first; 0 for any.</param>
/// <param name="OnClose">When the popup closes.</param>
[PopupData(PopupIds.LogisticsCenter)]
public readonly record struct LogisticsCenterParameters(int TrackId, Action? OnClose = null);
