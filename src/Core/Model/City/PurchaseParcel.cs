using Hollowmere.Models.Warehouse;

namespace Hollowmere.Models.City;

public readonly record struct ParcelPurchaseData(int Parcel) : ICommandInputData;

[Command("CityLoop:Parcel:Purchase")]
public sealed class ParcelPurchaseCommand : CommandBase<GameModelContext, ParcelPurchaseData>
{
    protected override ICommandOutputData? Execute(ParcelPurchaseData input)
    {
        if (FindUnowned(Context, input.Parcel) is not { } parcel || !Context.Get<WarehouseModel>().TryPay(parcel.Price)) return null;
        Context.Get<CityLoopModel>().PurchaseParcel(parcel.Id);
        return CommandOutput.Server;
    }

    internal static CityLoopParcelDefinition? FindUnowned(GameModelContext context, int parcel) =>
        context.Get<CityLoopModel>().HasParcel(parcel) ? null : context.Definitions.Find<CityLoopParcelDefinition>(parcel);
}

public readonly record struct ParcelPurchaseForGemsData(int Parcel) : ICommandInputData;

/// <summary>Gems pay for what is missing of the price.</summary>
[Command("CityLoop:Parcel:PurchaseForGems")]
public sealed class ParcelPurchaseForGemsCommand : CommandBase<GameModelContext, ParcelPurchaseForGemsData>
{
    protected override ICommandOutputData? Execute(ParcelPurchaseForGemsData input)
    {
        if (ParcelPurchaseCommand.FindUnowned(Context, input.Parcel) is not { } parcel) return null;
        if (!Context.Get<WarehouseModel>().TryPayWithGems(parcel.Price, out var gems)) return null;
        Context.Get<CityLoopModel>().PurchaseParcel(parcel.Id);
        Context.EventAggregator.TriggerAsync(new CommonEvents.OnSpendVirtualCurrency(gems, CommonEvents.ItemName.CityParcel));
        return CommandOutput.Server;
    }
}
