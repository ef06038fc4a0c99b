namespace Hollowmere.Ui;

[PopupData(PopupIds.QuestMap)]
public readonly record struct QuestMapParameters(int RegionId);
