namespace Hollowmere.Ui;

[PopupData(PopupIds.JobList)]
public readonly record struct JobListParameters;
