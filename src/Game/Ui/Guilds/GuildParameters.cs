namespace Hollowmere.Ui;

/// <param name="InitialTab">None lets the popup choose.</param>
/// <param name="ArticleTarget">To be chosen in the trade centre; 0 for none.</param>
/// <param name="OnClose">Once, when the popup closes.</param>
[PopupData(PopupIds.Guild)]
public readonly record struct GuildParameters(string? InitialTab, int ArticleTarget, Action? OnClose);
