namespace Hollowmere.Models.BonusCoins;

public sealed class TransactionSessionData
{
    public string TransactionId { get; set; } = "";
    public bool IsConsumable { get; set; }
    public TransactionPayloadEnvelope? Payload { get; set; }
}

/// <summary>A purchase with bonus coins.</summary>
public sealed class TransactionData(TransactionSessionData record)
{
    readonly TransactionPayloadEnvelope? _envelope = record.Payload;

    public string TransactionId { get; } = record.TransactionId;

    /// <summary>Whether the server has charged the coins.</summary>
    public bool IsConsumable { get; internal set; } = record.IsConsumable;

    /// <summary>Whether the transaction was consumed or has failed.</summary>
    public bool IsClaimed { get; internal set; }

    public TransactionPayload? Payload => _envelope?.PayloadData;

    internal TransactionSessionData Export() => new() { TransactionId = TransactionId, IsConsumable = IsConsumable, Payload = _envelope };
}

/// <summary>Whether a transaction is the purchase of an offer.</summary>
public static class TransactionExtensions
{
    public static bool IsMatch(this TransactionData transaction, SpecialOfferData offer, SpecialOfferPack? pack) =>
        pack?.Price.IsOrvelCoins() == true && transaction.Payload is SpecialOfferPayload bought
        && bought.DefinitionId == offer.Definition.Id && bought.PackDefinitionId == pack.DefinitionId;

    public static bool IsMatch(this TransactionData transaction, MarketOfferData? offer) =>
        offer?.GetPrice(Articles.OrvelCoins) is not null && transaction.Payload is MarketPayload bought && bought.OfferId == offer.Id;

    public static bool IsMatch(this TransactionData transaction, OfferTemporaryDispatcherDefinition definition) =>
        definition.Price.IsOrvelCoins() && transaction.Payload is TemporaryDispatcherPayload hired && hired.DefinitionId == definition.Id;
}
