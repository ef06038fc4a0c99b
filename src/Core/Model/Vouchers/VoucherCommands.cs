namespace Hollowmere.Models.Voucher;

public readonly record struct PurchaseVoucherInput(int DefinitionId) : ICommandInputData;

/// <summary>Pays. The voucher comes with its market in the server's answer; a second one would take its place unopened.</summary>
[Command("Voucher:Purchase", SendImmediately = true)]
public sealed class PurchaseVoucher : CommandBase<GameModelContext, PurchaseVoucherInput>
{
    protected override ICommandOutputData? Execute(PurchaseVoucherInput input)
    {
        var vouchers = Context.Get<VoucherModel>();
        if (Context.Definitions.Find<VoucherDefinition>(input.DefinitionId) is not { } voucher || vouchers.IsAwaited(voucher.Id)
            || !Context.Get<WarehouseModel>().TryPay(voucher.Price)) return null;
        vouchers.Await(voucher.Id);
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
