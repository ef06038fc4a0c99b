namespace Hollowmere.Ui;

/// <param name="Category">One of <see cref="BuildingShopCategory"/>.</param>
/// <param name="ParcelNumber">Where to build; -1 for anywhere.</param>
[PopupData(PopupIds.BuildingShop)]
public readonly record struct BuildingShopParameters(int Category, int ParcelNumber);

public static class BuildingShopCategory
{
    public const int Shop = 0;
    public const int Inventory = 1;
}
