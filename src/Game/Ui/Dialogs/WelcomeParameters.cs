namespace Hollowmere.Ui;

/// <summary>Greets the player at a place, by keys of texts.</summary>
[PopupData(PopupIds.Welcome)]
public sealed record WelcomeParameters(string? TitleLocaKey, string? TextLocaKey);
