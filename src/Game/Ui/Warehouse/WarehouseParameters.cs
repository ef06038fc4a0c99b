namespace Hollowmere.Ui;

/// <param name="InitialTab">One of <see cref="WarehouseTabs"/>; none for the usual one.</param>
[PopupData(PopupIds.Warehouse)]
public readonly record struct WarehouseParameters(string? InitialTab);

public static class WarehouseTabs
{
    public const string Materials = "warehouse_materials";
    public const string CityTools = "warehouse_city_tools";
}
