namespace Hollowmere.Models.Markets;

public interface IMarketModel : IReadOnlyModel
{
    /// <summary>Returns a market; null if there is none, or if the id is null or empty.</summary>
    MarketData? GetById(string? id);
}
