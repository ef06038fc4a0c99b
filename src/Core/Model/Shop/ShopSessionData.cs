/*
 * Defines the form in which the shop's state is loaded and saved. ShopModel.Init reads a
 * ShopSessionData and ShopModel.Export builds a new one. The members of the root may be null,
 * which Init treats as nothing bought, offered or paid.
 */
namespace Hollowmere.Models.Shop;

public sealed class ShopSessionData
{
    public List<ContainerOfferSessionData>? OfferContainers { get; set; }
    public List<SpecialOfferSessionData>? SpecialOffers { get; set; }
    public DailyOfferSessionData? DailyOffer { get; set; }
    public PaymentsServerDataFix? PaymentData { get; set; }
    public ShopOfferWallData? OfferWall { get; set; }
    public MarketReferences GoldShop { get; set; }
}

/// <summary>How often a container offer was bought, and when last.</summary>
public sealed class ContainerOfferSessionData
{
    public int DefinitionId { get; set; }
    public DateTime LastBoughtAt { get; set; }
    public int Count { get; set; }

    /// <summary>
    /// A shallow copy is enough, since the fields are all plain values. A list added here would be
    /// shared between the copies.
    /// </summary>
    public ContainerOfferSessionData Clone() => (ContainerOfferSessionData)MemberwiseClone();
}

public sealed class SpecialOfferSessionData
{
    public int DefinitionId { get; set; }
    public DateTime AvailableFrom { get; set; }
    public DateTime ExpiresAt { get; set; }
    public DateTime LastPurchasedAt { get; set; }
    public bool Presented { get; set; }
    public List<SpecialOfferPackSessionData> SpecialOfferPacks { get; set; } = [];
}

public readonly record struct SpecialOfferPackSessionData(int DefinitionId, int PurchaseCount);

public sealed class PaymentsServerDataFix
{
    /// <summary>The payments that have not been claimed yet.</summary>
    public List<TransactionVO> Verified { get; set; } = [];
}

/// <summary>
/// ReferenceId is the text form, which UpdateVerifiedPayment parses again on loading. ProductId is
/// null in exported payments and is not read when they are loaded.
/// </summary>
public readonly record struct TransactionVO(string? ProductId, string TransactionId, string ReferenceId, string? Store);

public sealed class DailyOfferSessionData
{
    public string? MarketId { get; set; }
}

/// <summary>A market, and another one that takes its place for a while.</summary>
public struct MarketReferences
{
    public string? MarketId { get; set; }
    public string? OverrideMarketId { get; set; }
}
