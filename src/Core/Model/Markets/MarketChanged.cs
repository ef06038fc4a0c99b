namespace Hollowmere.Models.Markets;

public sealed class MarketChangedData : ICommandData
{
    public MarketSessionData? Market { get; set; }
}

[BackendCommand("Market:New")]
public sealed class MarketChanged : BackendCommandBase<GameModelContext, MarketChangedData>
{
    protected override void Execute(MarketChangedData data)
    {
        if (data.Market is { } market) Context.Get<MarketModel>().Update(market);
    }
}
