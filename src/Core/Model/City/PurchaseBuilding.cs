using Hollowmere.Models.Player;
using Hollowmere.Models.Warehouse;

namespace Hollowmere.Models.City;

/// <summary>The server puts the building on the parcel, or into the stash.</summary>
public readonly record struct PurchaseBuildingData(int OfferId, int Parcel) : ICommandInputData;

[Command("CityLoop:BuildingOffer:Purchase")]
public sealed class PurchaseBuildingCommand : CommandBase<GameModelContext, PurchaseBuildingData>
{
    protected override ICommandOutputData? Execute(PurchaseBuildingData input)
    {
        if (Context.Get<CityLoopModel>().GetOfferById(input.OfferId) is not { } offer) return null;
        if (Context.Get<PlayerModel>().Level < offer.UnlockLevel || !Context.Get<WarehouseModel>().TryPay(offer.Price)) return null;
        offer.IncrementBoughtCount();
        return CommandOutput.Server;
    }
}

public readonly record struct PurchaseBuildingForGemsData(int OfferId, int Parcel) : ICommandInputData;

/// <summary>Gems pay for what is missing of the price.</summary>
[Command("CityLoop:BuildingOffer:PurchaseForGems")]
public sealed class PurchaseBuildingForGemsCommand : CommandBase<GameModelContext, PurchaseBuildingForGemsData>
{
    protected override ICommandOutputData? Execute(PurchaseBuildingForGemsData input)
    {
        if (Context.Get<CityLoopModel>().GetOfferById(input.OfferId) is not { } offer) return null;
        if (!Context.Get<WarehouseModel>().TryPayWithGems(offer.Price, out var gems)) return null;
        offer.IncrementBoughtCount();
        Context.EventAggregator.TriggerAsync(new CommonEvents.OnSpendVirtualCurrency(gems, CommonEvents.ItemName.Building));
        return CommandOutput.Server;
    }
}
