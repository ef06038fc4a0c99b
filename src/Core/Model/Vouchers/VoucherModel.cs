namespace Hollowmere.Models.Voucher;

public sealed class VouchersSessionData
{
    public List<VoucherData> Vouchers { get; set; } = [];
}

/// <summary>A voucher that the player has bought, and the market that it has opened.</summary>
[MappedData]
public sealed record VoucherData(int DefinitionId, string MarketId);

public readonly record struct OnVoucherReceived(int VoucherId, string MarketId) : IEvent;

public interface IVoucherModel : IReadOnlyModel
{
    /// <summary>Null until the server has granted it.</summary>
    VoucherData? Get(int voucherId);
}

[Model("vouchers")]
public sealed class VoucherModel : ModelBase<VouchersSessionData>, IVoucherModel
{
    readonly Dictionary<int, VoucherData> _voucherMarkets = [];

    protected override void Init(VouchersSessionData? initialData)
    {
        foreach (var voucher in initialData?.Vouchers ?? []) _voucherMarkets[voucher.DefinitionId] = voucher;
    }

    public override VouchersSessionData Export() =>
        new() { Vouchers = [.. _voucherMarkets.Values.OrderBy(voucher => voucher.DefinitionId)] };

    public VoucherData? Get(int voucherId) => _voucherMarkets.GetValueOrDefault(voucherId);
    public void Add(int voucherId, string marketId) => _voucherMarkets[voucherId] = new(voucherId, marketId);
}
