namespace Hollowmere.Models.Voucher;

public readonly record struct PurchaseVoucherInput(int DefinitionId) : ICommandInputData;

/// <summary>Pays for a voucher. The voucher and its market arrive with the server's answer.</summary>
[Command("Voucher:Purchase", SendImmediately = true)]
public sealed class PurchaseVoucher : CommandBase<GameModelContext, PurchaseVoucherInput>
{
    protected override ICommandOutputData? Execute(PurchaseVoucherInput input)
    {
        var warehouse = Context.Get<WarehouseModel>();
        if (Context.Definitions.Find<VoucherDefinition>(input.DefinitionId) is not { } voucher || !warehouse.HasEnough(voucher.Price))
            return null;
        warehouse.Remove(voucher.Price);
        return CommandOutput.Server;
    }
}

[MappedData]
public sealed class VoucherReceivedData : ICommandData
{
    public VoucherData? Voucher { get; set; }
}

[BackendCommand("Voucher:New")]
public sealed class VoucherReceived : BackendCommandBase<GameModelContext, VoucherReceivedData>
{
    protected override void Execute(VoucherReceivedData data)
    {
        if (data.Voucher is not { } voucher) return;
        Context.Get<VoucherModel>().Add(voucher.DefinitionId, voucher.MarketId);
        Context.EventAggregator.TriggerAsync(new OnVoucherReceived(voucher.DefinitionId, voucher.MarketId));
    }
}
