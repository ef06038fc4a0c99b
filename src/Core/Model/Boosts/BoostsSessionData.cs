namespace Hollowmere.Models.Boosts;

public sealed class BoostsSessionData
{
    public string? MarketId { get; set; }
    public List<BoostSessionData> Boosts { get; set; } = [];
}

public sealed class BoostSessionData
{
    public int DefinitionId { get; set; }
    public DateTime StartsAt { get; set; }
    public DateTime ExpiresAt { get; set; }
}
