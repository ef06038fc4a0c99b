namespace Hollowmere.Models.Boosts;

public sealed class BoostMarketUpdatedData : ICommandData
{
    public string? MarketId { get; set; }
}

[BackendCommand("Boost:UpdateMarket")]
public sealed class BoostMarketUpdated : BackendCommandBase<GameModelContext, BoostMarketUpdatedData>
{
    protected override void Execute(BoostMarketUpdatedData data) => Context.Get<BoostModel>().UpdateMarket(data.MarketId);
}
