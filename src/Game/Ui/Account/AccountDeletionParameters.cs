namespace Hollowmere.Ui;

/// <param name="ValidUntil">Until when the account can still be kept.</param>
[PopupData(PopupIds.AccountDeletion)]
public sealed record AccountDeletionParameters(HollowmereApplication App, DateTime? ValidUntil, bool ScheduledForDeletion);
