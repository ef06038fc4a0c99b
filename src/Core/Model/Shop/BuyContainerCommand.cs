namespace Hollowmere.Models.Shop;

public record struct BuyContainerInput(int OfferId, int Amount) : ICommandInputData;

/// <summary>Pays for containers. The server opens them.</summary>
[Command("Shop:BuyContainer", SendImmediately = true)]
public sealed class BuyContainerCommand : CommandBase<GameModelContext, BuyContainerInput>
{
    protected override ValidationResult Validate(BuyContainerInput input)
    {
        if (input.Amount < 1) return Fail(ShopErrors.InvalidContainerAmount);
        if (PriceOf(input) is not { } price) return Fail(ShopErrors.InsufficientResources);
        if (price.IsOrvelId() && !Context.Get<GameModel>().HasOrvelIdRegistered) return Fail(ShopErrors.OrvelIdNotRegistered);
        if (price.IsArticle() && !(price.Id > 0 && Context.Get<WarehouseModel>().HasEnough(price)))
            return Fail(ShopErrors.InsufficientResources);
        return Context.Get<ShopModel>().IsOfferContainerAvailable(input.OfferId, Context.ServerTime, includeOnCooldown: false)
            ? Pass()
            : Fail(ShopErrors.OfferUnavailable);
    }

    protected override ICommandOutputData Execute(BuyContainerInput input)
    {
        var price = PriceOf(input)!.Value;
        if (price.Id != 0 && price.IsArticle()) Context.Get<WarehouseModel>().Remove(price);
        Context.Get<ShopModel>().OfferContainerBought(input.OfferId, Context.ServerTime);
        Context.EventAggregator.TriggerAsync(new ShopEvents.OnOfferContainerBought(input.OfferId));
        if (price.Id == Articles.Gems)
            Context.EventAggregator.TriggerAsync(new CommonEvents.OnSpendVirtualCurrency(price, CommonEvents.ItemName.BuyContainer));
        return CommandOutput.Server;
    }

    /// <summary>Returns the price of all the containers; null if it is larger than any amount that a player can have.</summary>
    Article? PriceOf(BuyContainerInput input)
    {
        var offer = Context.Definitions.Get<OfferContainerDefinition>(input.OfferId);
        long amount = (long)offer.PriceArticleAmount * input.Amount;
        return amount > int.MaxValue ? null : new Article(offer.PriceArticleId, (int)amount);
    }
}
