namespace Hollowmere.Ui;

/// <param name="Data">The event for which a team is chosen.</param>
[PopupData(PopupIds.TeamPicker)]
public sealed record TeamPickerParameters(EventData Data);
