namespace Hollowmere.Models.City;

/// <param name="Parcel">The parcel that the player has chosen. The server places the building there.</param>
public readonly record struct PurchaseBuildingData(int OfferId, int Parcel) : ICommandInputData;

[Command("CityLoop:BuildingOffer:Purchase")]
public sealed class PurchaseBuildingCommand : CommandBase<GameModelContext, PurchaseBuildingData>
{
    protected override ICommandOutputData? Execute(PurchaseBuildingData input)
    {
        var city = Context.Get<CityLoopModel>();
        if (city.GetOfferById(input.OfferId) is not { } offer || Context.GetReadOnly<IPlayerModel>().Level < offer.UnlockLevel) return null;
        if (!Context.Get<WarehouseModel>().TryPay(offer.Price)) return null;

        city.IncrementBoughtCount(offer.OfferId);
        return CommandOutput.Server;
    }
}

public readonly record struct PurchaseBuildingForGemsData(int OfferId, int Parcel) : ICommandInputData;

[Command(CommandName)]
public sealed class PurchaseBuildingForGemsCommand : CommandBase<GameModelContext, PurchaseBuildingForGemsData>
{
    public const string CommandName = "CityLoop:BuildingOffer:PurchaseForGems";

    protected override ICommandOutputData? Execute(PurchaseBuildingForGemsData input)
    {
        var city = Context.Get<CityLoopModel>();
        if (city.GetOfferById(input.OfferId) is not { } offer) return null;

        var warehouse = Context.Get<WarehouseModel>();
        if (warehouse.GetMissingPurchasableArticles(offer.Price) is not { IsValid: true }) return null;
        if (!warehouse.TryPayWithGems(offer.Price, out var gems)) return CommandOutput.Refused("Not enough gems!", CommandName);

        city.IncrementBoughtCount(offer.OfferId);
        Context.EventAggregator.TriggerAsync(new CommonEvents.OnSpendVirtualCurrency(gems, CommonEvents.ItemName.Building));
        return CommandOutput.Server;
    }
}
