using Hollowmere.Models.Wheel;

namespace Hollowmere.Models.Markets;

public readonly record struct RefreshMarketData(string MarketId) : ICommandInputData;

/// <summary>Asks the server, once, to replace a market that has expired.</summary>
[Command("Market:Refresh")]
public sealed class RefreshMarket : CommandBase<GameModelContext, RefreshMarketData>
{
    protected override ICommandOutputData? Execute(RefreshMarketData input)
    {
        if (Context.Get<MarketModel>().GetById(input.MarketId) is not { RefreshRequested: false } market) return null;
        if (!market.HasExpired(Context.ServerTime)) return null;
        // The market of a lucky wheel is replaced by the command that refreshes the wheel.
        if (Context.Get<LuckyWheelModel>().GetByMarketId(market.Id) != null) return null;

        market.RequestRefresh();
        return CommandOutput.Server;
    }
}
