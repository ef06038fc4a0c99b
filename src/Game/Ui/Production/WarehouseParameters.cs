namespace Hollowmere.Ui;

/// <param name="InitialTab">None for the usual one.</param>
[PopupData(PopupIds.Warehouse)]
public readonly record struct WarehouseParameters(string? InitialTab);
