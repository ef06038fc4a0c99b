namespace Hollowmere.Models.Shop;

/// <summary>The shop on the web, which gives more for the same price.</summary>
public static class OrvelShop
{
    public const string Name = "orvel_shop";
}

/// <summary>A payment that the server has accepted.</summary>
/// <param name="TransactionId">The store's id for the payment.</param>
/// <param name="ReferenceId">What was bought.</param>
/// <param name="Reward">Not yet scaled by the player's region.</param>
/// <param name="Store">The store in which it was paid.</param>
public sealed record VerifiedPaymentData(string TransactionId, ReferenceId ReferenceId, Reward Reward, string? Store)
{
    public bool IsOrvelShop => Store == OrvelShop.Name;

    internal TransactionVO Export() => new(null, TransactionId, ReferenceId.ToString(), Store);
}

public sealed partial class ShopModel
{
    readonly OrderedDictionary<string, VerifiedPaymentData> _verifiedPayments = [];
    readonly HashSet<string> _claimedPayments = [];

    public VerifiedPaymentData? GetNextVerifiedPayment() => _verifiedPayments.Count > 0 ? _verifiedPayments.GetAt(0).Value : null;

    public VerifiedPaymentData? FindVerifiedTransaction(string? transactionId) => _verifiedPayments.GetValueOrDefault(transactionId ?? "");

    /// <summary>Adds a payment. It counts only once, however often it is reported.</summary>
    public void UpdateVerifiedPayment(string transactionId, string? referenceIdString, string? store)
    {
        if (_verifiedPayments.ContainsKey(transactionId) || _claimedPayments.Contains(transactionId)) return;
        if (ReferenceId.ToReferenceId(referenceIdString) is not { } reference) return;
        if (GetRewardFromPack(reference.PackId, reference.TableName, store == OrvelShop.Name) is { } reward)
            _verifiedPayments[transactionId] = new(transactionId, reference, reward, store);
    }

    public void ClaimPaymentTransaction(string transactionId)
    {
        if (_verifiedPayments.Remove(transactionId)) _claimedPayments.Add(transactionId);
    }

    /// <summary>Null when the tables have no such pack.</summary>
    public Reward? GetRewardFromPack(int packId, string tableName, bool orvelShop)
    {
        switch (tableName)
        {
            case OfferGemDefinition.ShopReferenceIdTableName:
                if (Context.Definitions.Find<OfferGemDefinition>(packId) is not { } gems) return null;
                return orvelShop ? gems.Reward.Merge(gems.OrvelShopReward) : gems.Reward;
            case OfferSpecialPackDefinition.ShopReferenceIdTableName:
                if (Context.Definitions.Find<OfferSpecialPackDefinition>(packId) is not { } pack) return null;
                return orvelShop ? pack.Reward.Merge(pack.OrvelShopReward) : pack.Reward;
            default:
                Log.Error(
                    $"Table '{tableName}' is not handled in InAppPurchasesService! Received gems will be NOT claimed!",
                    "InAppPurchasesService");
                return null;
        }
    }

    void ProcessTransactions(IEnumerable<TransactionVO> transactions)
    {
        foreach (var paid in transactions) UpdateVerifiedPayment(paid.TransactionId, paid.ReferenceId, paid.Store);
    }
}
