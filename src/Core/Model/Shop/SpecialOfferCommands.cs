namespace Hollowmere.Models.Shop;

public record BuySpecialOfferCommandInput(int OfferId, int PackId) : ICommandInputData;

/// <summary>
/// The same input, but its command is sent at once: the player may wait for what only the server can do, such as opening a container.
/// </summary>
public sealed record BuySpecialOfferImmediateCommandInput(int OfferId, int PackId) : BuySpecialOfferCommandInput(OfferId, PackId);

[Command(CommandName)]
public sealed class BuySpecialOfferCommand : BuySpecialOfferCommandBase<BuySpecialOfferCommandInput>;

[Command(CommandName, SendImmediately = true)]
public sealed class BuySpecialOfferImmediateCommand : BuySpecialOfferCommandBase<BuySpecialOfferImmediateCommandInput>;

/// <summary>Buys a pack for an article. Packs that are sold in the store arrive as verified payments.</summary>
public abstract class BuySpecialOfferCommandBase<TInput> : CommandBase<GameModelContext, TInput> where TInput : BuySpecialOfferCommandInput
{
    protected const string CommandName = "Shop:SpecialOffer:Purchase";

    protected override ValidationResult Validate(TInput input)
    {
        var offer = Context.Get<ShopModel>().GetSpecialOfferById(input.OfferId);
        if (offer?.GetPack(input.PackId) is not { } pack) return Fail(ShopErrors.SpecialOfferDoesNotExist);
        if (!offer.IsUnlocked(pack)) return Fail(ShopErrors.RequiredPackWasNotPurchased);
        if (offer.ExpiresAt <= Context.ServerTime) return Fail(ShopErrors.SpecialOfferExpired);
        if (offer.GetPurchasableAt(pack) > Context.ServerTime) return Fail(ShopErrors.SpecialOfferPackNoAvailableYet);
        if (pack.IsInApp || !pack.IsAvailable || !Context.IsUseful(offer)) return Fail(ShopErrors.OfferUnavailable);

        var price = pack.Definition.Price;
        return !IsFromWarehouse(price) || Context.Get<WarehouseModel>().HasEnough(price)
            ? Pass()
            : Fail(WarehouseErrors.NotEnoughMaterials);
    }

    protected override ICommandOutputData Execute(TInput input)
    {
        var pack = Context.Definitions.Get<OfferSpecialPackDefinition>(input.PackId);
        if (pack.Price.IsOrvelCoins())
        {
            // The server sends the pack when it has charged the coins.
            Context.GetReadOnly<IBonusCoinsModel>().SetActivePendingStatus();
            return CommandOutput.Server;
        }
        if (IsFromWarehouse(pack.Price)) Context.Get<WarehouseModel>().Remove(pack.Price);
        if (pack.Price.Id == Articles.Gems)
            Context.EventAggregator.TriggerAsync(
                new CommonEvents.OnSpendVirtualCurrency(pack.Price, CommonEvents.ItemName.BuySpecialOffer));
        Context.Get<ShopModel>().DeliverPack(input.OfferId, pack);
        return CommandOutput.Server;
    }

    static bool IsFromWarehouse(Article price) => price.Id > 0 && !ArticlesHelper.IsFakeCurrency(price.Id) && !price.IsOrvelCoins();
}

public readonly record struct SpecialOfferPresentedInput(int SpecialOfferId) : ICommandInputData;

[Command("SpecialOffer:Present")]
public sealed class SpecialOfferPresentedCommand : CommandBase<GameModelContext, SpecialOfferPresentedInput>
{
    protected override ICommandOutputData? Execute(SpecialOfferPresentedInput input)
    {
        if (Context.Get<ShopModel>().GetSpecialOfferById(input.SpecialOfferId) is not { } offer) return null;
        offer.Presented = true;
        return CommandOutput.Server;
    }
}

public sealed class SpecialOfferReceivedData : ICommandData
{
    public SpecialOfferSessionData SpecialOffer { get; set; } = new();
}

[BackendCommand("Shop:OfferSpecial")]
public sealed class SpecialOfferReceivedCommand : BackendCommandBase<GameModelContext, SpecialOfferReceivedData>
{
    protected override void Execute(SpecialOfferReceivedData data) => Context.Get<ShopModel>().AddSpecialOffer(data.SpecialOffer);
}
