namespace Hollowmere.Models.Commodities;

public interface ICommodityModel : IReadOnlyModel
{
    /// <summary>Null when the player holds none.</summary>
    CommodityData? Get(int definitionId);

    IEnumerable<CommodityData> GetAll();
}
