namespace Hollowmere.Models.Markets;

public interface IMarketModel : IReadOnlyModel
{
    /// <summary>Null when there is none, and for no id.</summary>
    MarketData? GetById(string? id);
}
