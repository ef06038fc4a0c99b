namespace Hollowmere.Ui;

/// <param name="InitialTab">None lets the popup choose.</param>
/// <param name="OnClose">When the popup closes.</param>
[PopupData(PopupIds.Season)]
public readonly record struct SeasonParameters(string? InitialTab, Action? OnClose);
