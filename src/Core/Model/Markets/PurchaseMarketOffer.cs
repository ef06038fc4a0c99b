namespace Hollowmere.Models.Markets;

/// <param name="ArticleId">Which of the offer's prices is paid.</param>
public record PurchaseMarketOfferData(string MarketId, int Slot, int ArticleId) : ICommandInputData;

/// <summary>
/// The same input, but its command is sent at once: the player waits for what only the server can do, such as opening a container.
/// </summary>
public sealed record PurchaseMarketOfferImmediateData(string MarketId, int Slot, int ArticleId)
    : PurchaseMarketOfferData(MarketId, Slot, ArticleId);

[Command(CommandName)]
public sealed class PurchaseMarketOffer : PurchaseMarketOfferBase<PurchaseMarketOfferData>;

[Command(CommandName, SendImmediately = true)]
public sealed class PurchaseMarketImmediateOffer : PurchaseMarketOfferBase<PurchaseMarketOfferImmediateData>;

public abstract class PurchaseMarketOfferBase<TInput> : CommandBase<GameModelContext, TInput> where TInput : PurchaseMarketOfferData
{
    protected const string CommandName = "Market:Offer:Purchase";

    protected override ValidationResult Validate(TInput input)
    {
        var now = Context.ServerTime;
        var market = Context.Get<MarketModel>().GetById(input.MarketId);
        if (market is null || !market.IsAvailable(now)) return Fail(MarketErrors.NotAvailable);

        if (market.GetOffer(input.Slot) is not { } offer || !offer.IsPurchasable(now) || offer.GetPrice(input.ArticleId) is not { } price
            || !Context.IsUseful(offer))
        {
            Log.Debug($"market_id={input.MarketId} slot={input.Slot} does not exist or cannot be purchased!", CommandName);
            return Fail(MarketErrors.InvalidOffer);
        }

        if (market.IsPurchasable(now) != PurchasableState.OK)
        {
            Log.Debug($"market_id={input.MarketId} is currently sold out!", CommandName);
            return Fail(MarketErrors.SoldOut);
        }

        return price.IsOrvelCoins() || Context.Get<WarehouseModel>().HasEnough(price) ? Pass() : Fail(MarketErrors.NotEnoughArticles);
    }

    protected override ICommandOutputData Execute(TInput input)
    {
        var offer = Context.Get<MarketModel>().GetById(input.MarketId)!.GetOffer(input.Slot)!;
        var price = offer.GetPrice(input.ArticleId)!.Value;
        if (price.IsOrvelCoins()) Context.GetReadOnly<IBonusCoinsModel>().SetActivePendingStatus();
        else Buy(input, offer, price);
        return CommandOutput.Server;
    }

    void Buy(TInput input, MarketOfferData offer, Article price)
    {
        Context.Get<MarketModel>().PurchaseOffer(input.MarketId, input.Slot, price.Id, Context.ServerTime);
        Context.Get<WarehouseModel>().Remove(price);
        Context.AddReward(offer.Reward, RewardOptions.None);
        if (price.Id == Articles.Gems)
            Context.EventAggregator.TriggerAsync(new CommonEvents.OnSpendVirtualCurrency(price, CommonEvents.ItemName.BuyMarketOffer));
    }
}
