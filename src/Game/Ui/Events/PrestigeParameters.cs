namespace Hollowmere.Ui;

/// <param name="Data">The prestige shown.</param>
/// <param name="InitialTab">None for the usual one.</param>
/// <param name="OnClose">When the popup closes.</param>
[PopupData(PopupIds.Prestige)]
public sealed record PrestigeParameters(PrestigeData Data, string? InitialTab, Action? OnClose);
