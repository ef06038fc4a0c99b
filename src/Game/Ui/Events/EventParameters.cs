namespace Hollowmere.Ui;

/// <param name="Data">The event.</param>
/// <param name="InitialTab">None lets the popup choose.</param>
/// <param name="OnClose">Once, when the popup closes.</param>
/// <param name="ForceShowPassOffer">Begins with the offer of the event's pass.</param>
[PopupData(PopupIds.Event)]
public readonly record struct EventParameters(EventData Data, string? InitialTab, Action? OnClose, bool ForceShowPassOffer = false);
