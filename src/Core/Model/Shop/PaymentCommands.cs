/*
 * Carries a payment from the server's confirmation to the player's reward.
 * VerifiedPaymentClaimCommand stores the payment in ShopModel; ClaimPaymentCommand later finds it
 * there by transaction id, grants its reward and marks it claimed. ConsumePaymentCommand leaves
 * the stored payments alone and raises OnPaymentConsumed for the reference it is given.
 */
namespace Hollowmere.Models.Shop;

public readonly record struct ClaimPaymentInput(string TransactionId) : ICommandInputData;

[Command("Payment:Claim", SendImmediately = true)]
public sealed class ClaimPaymentCommand : CommandBase<GameModelContext, ClaimPaymentInput>
{
    protected override ValidationResult Validate(ClaimPaymentInput input) =>
        Context.Get<ShopModel>().FindVerifiedTransaction(input.TransactionId) is null
            ? Fail(ShopErrors.VerifiedTransactionDoesNotExist)
            : Pass();

    protected override ICommandOutputData Execute(ClaimPaymentInput input)
    {
        var shop = Context.Get<ShopModel>();
        // Validate has failed the command if the payment is missing, so the result is not null
        // here.
        var payment = shop.FindVerifiedTransaction(input.TransactionId)!;
        // Only special offers keep a purchase count; a gem payment skips this step and just grants
        // its reward.
        if (payment.ReferenceId is { TableName: OfferSpecialPackDefinition.ShopReferenceIdTableName } pack)
            shop.PurchaseSpecialOffer(pack.OfferId, pack.PackId, Context.ServerTime);
        // The reward comes from the payment and not from the pack, since a payment from the web
        // shop has the extra reward merged in.
        Context.AddReward(shop.ScaleRewardByPlayerRegion(payment.Reward), RewardOptions.None);
        shop.ClaimPaymentTransaction(input.TransactionId);
        return CommandOutput.Server;
    }
}

[MappedData]
public sealed class VerifiedPaymentClaimData : ICommandData
{
    public string ReferenceId { get; set; } = "";
    public string TransactionId { get; set; } = "";
    public string? Store { get; set; }
}

/// <summary>
/// Despite its name this claims nothing: it makes the payment claimable, and a repeated report has
/// no effect.
/// </summary>
[BackendCommand("VerifiedPayment:Claim")]
public sealed class VerifiedPaymentClaimCommand : BackendCommandBase<GameModelContext, VerifiedPaymentClaimData>
{
    protected override void Execute(VerifiedPaymentClaimData data) =>
        Context.Get<ShopModel>().UpdateVerifiedPayment(data.TransactionId, data.ReferenceId, data.Store);
}

public sealed class ConsumePaymentData : ICommandData
{
    public string OfferReference { get; set; } = "";
}

/// <summary>The server has stored the payment, so the store may complete the order.</summary>
public readonly record struct OnPaymentConsumed(ReferenceId ReferenceId) : IEvent;

[BackendCommand(Name)]
public sealed class ConsumePaymentCommand : BackendCommandBase<GameModelContext, ConsumePaymentData>
{
    const string Name = "Payment:Consume";

    protected override void Execute(ConsumePaymentData data)
    {
        // An unreadable reference ends the command here, so no event tells the store to complete
        // the order.
        if (ReferenceId.ToReferenceId(data.OfferReference) is not { } reference)
        {
            Log.Error($"Cannot consume payment. ReferenceId is invalid! referenceId={data.OfferReference}", Name);
            return;
        }
        Context.EventAggregator.Trigger(new OnPaymentConsumed(reference));
        Context.Get<InterstitialAdModel>().UpdateShowMenuBanner(false);
    }
}
