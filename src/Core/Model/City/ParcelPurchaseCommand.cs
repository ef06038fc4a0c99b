namespace Hollowmere.Models.City;

public readonly record struct ParcelPurchaseData(int Parcel) : ICommandInputData;

[Command("CityLoop:Parcel:Purchase")]
public sealed class ParcelPurchaseCommand : CommandBase<GameModelContext, ParcelPurchaseData>
{
    protected override ICommandOutputData? Execute(ParcelPurchaseData input)
    {
        var city = Context.Get<CityLoopModel>();
        if (city.GetPurchasableParcel(input.Parcel) is not { } parcel || !Context.Get<WarehouseModel>().TryPay(parcel.Price)) return null;

        city.PurchaseParcel(parcel.Id);
        return CommandOutput.Server;
    }
}

public readonly record struct ParcelPurchaseForGemsData(int Parcel) : ICommandInputData;

[Command("CityLoop:Parcel:PurchaseForGems")]
public sealed class ParcelPurchaseForGemsCommand : CommandBase<GameModelContext, ParcelPurchaseForGemsData>
{
    protected override ICommandOutputData? Execute(ParcelPurchaseForGemsData input)
    {
        var city = Context.Get<CityLoopModel>();
        if (city.GetPurchasableParcel(input.Parcel) is not { } parcel) return null;
        if (!Context.Get<WarehouseModel>().TryPayWithGems(parcel.Price, out var gems)) return null;

        city.PurchaseParcel(parcel.Id);
        Context.EventAggregator.TriggerAsync(new CommonEvents.OnSpendVirtualCurrency(gems, CommonEvents.ItemName.CityParcel));
        return CommandOutput.Server;
    }
}
