namespace Hollowmere.Models.Warehouse;

public static class WarehouseErrors
{
    public const int NotEnoughMaterials = 3010;
    public const int NotEnoughGems = 3011;
    public const int NoMissingMaterials = 3012;
    public const int CannotRemoveNegativeAmount = 3020;
}
