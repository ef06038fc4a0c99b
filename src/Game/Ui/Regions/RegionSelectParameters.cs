namespace Hollowmere.Ui;

[PopupData(PopupIds.RegionSelect)]
public sealed record RegionSelectParameters;
