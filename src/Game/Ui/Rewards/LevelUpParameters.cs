namespace Hollowmere.Ui;

[PopupData(PopupIds.LevelUp)]
public sealed record LevelUpParameters;
