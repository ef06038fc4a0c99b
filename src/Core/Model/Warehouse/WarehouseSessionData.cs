namespace Hollowmere.Models.Warehouse;

public sealed class WarehouseSessionData
{
    public int Level { get; set; }
    public List<Article> Articles { get; set; } = [];
}
