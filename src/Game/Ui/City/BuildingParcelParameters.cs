namespace Hollowmere.Ui;

[PopupData(PopupIds.BuildingParcel)]
public readonly record struct BuildingParcelParameters(CityLoopParcelDefinition ParcelDefinition);
