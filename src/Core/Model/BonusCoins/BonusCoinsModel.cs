namespace Hollowmere.Models.BonusCoins;

public sealed class BonusCoinsSessionData
{
    public int BalanceAmount { get; set; }
    public bool HasPendingTransaction { get; set; }
    public List<TransactionSessionData> Transactions { get; set; } = [];
}

[Model("bonus_coins")]
public sealed class BonusCoinsModel : ModelBase<BonusCoinsSessionData>, IBonusCoinsModel
{
    readonly OrderedDictionary<string, TransactionData> _transactions = [];

    public int BalanceAmount { get; private set; }
    public bool HasPendingTransaction { get; private set; }

    protected override void Init(BonusCoinsSessionData? initialData)
    {
        (BalanceAmount, HasPendingTransaction) = (initialData?.BalanceAmount ?? 0, initialData?.HasPendingTransaction ?? false);
        foreach (var record in initialData?.Transactions ?? []) _transactions[record.TransactionId] = new(record);
    }

    /// <summary>
    /// Omits claimed transactions: the exported records can't say that a transaction was claimed, so it would be granted again.
    /// </summary>
    public override BonusCoinsSessionData Export() => new()
    {
        BalanceAmount = BalanceAmount,
        HasPendingTransaction = HasPendingTransaction,
        Transactions = [.. _transactions.Values.Where(transaction => !transaction.IsClaimed).Select(transaction => transaction.Export())],
    };

    public bool TryGetTransaction(string transactionId, [NotNullWhen(true)] out TransactionData? transaction) =>
        _transactions.TryGetValue(transactionId, out transaction);

    public TransactionData? GetTransaction(Predicate<TransactionData> predicate)
    {
        foreach (var transaction in _transactions.Values)
            if (predicate(transaction)) return transaction;
        return null;
    }

    public void GetTransactions(List<TransactionData> result, Predicate<TransactionData>? predicate = null) =>
        result.AddRange(_transactions.Values.Where(transaction => predicate?.Invoke(transaction) ?? true));

    public void SetActivePendingStatus() => UpdatePendingStatus(true);

    public void UpdatePendingStatus(bool hasPendingTransaction)
    {
        HasPendingTransaction = hasPendingTransaction;
        TriggerEventAsync(new BonusCoinsEvents.OnPendingStatusUpdated());
    }

    public void UpdateBalance(int amount)
    {
        BalanceAmount = amount;
        TriggerEventAsync(new BonusCoinsEvents.OnBalanceUpdated());
    }

    public void CreateTransaction(TransactionSessionData record)
    {
        _transactions[record.TransactionId] = new(record);
        TriggerEventAsync(new BonusCoinsEvents.OnTransactionCreated(record.TransactionId));
    }

    public void UpdateTransaction(string transactionId, bool isConsumable, int status)
    {
        if (Find(transactionId, "update") is not { } transaction) return;
        (transaction.IsConsumable, transaction.IsClaimed) = (isConsumable, status != 0);
        TriggerEventAsync(new BonusCoinsEvents.OnTransactionUpdated(transactionId, status));
    }

    public void ConsumeTransaction(string transactionId)
    {
        if (Find(transactionId, "consume") is not { IsConsumable: true, IsClaimed: false } transaction) return;
        Deliver(transaction.Payload);
        transaction.IsClaimed = true;
        TriggerEventAsync(new BonusCoinsEvents.OnTransactionConsumed(transactionId));
    }

    TransactionData? Find(string transactionId, string purpose)
    {
        if (!TryGetTransaction(transactionId, out var transaction))
            Log.Error($"Trying to {purpose} non-existent transaction. TransactionId=[{transactionId}]", nameof(BonusCoinsModel));
        return transaction;
    }

    void Deliver(TransactionPayload? payload)
    {
        switch (payload)
        {
            case MarketPayload bought:
                var markets = Context.Get<MarketModel>();
                if (markets.GetById(bought.MarketId)?.GetOffer(bought.Slot) is { } offer && offer.Id == bought.OfferId)
                    markets.PurchaseOffer(bought.MarketId, bought.Slot, Articles.OrvelCoins, Context.ServerTime);
                Context.AddReward(bought.Reward, RewardOptions.None);
                break;
            case SpecialOfferPayload pack:
                Context.Get<ShopModel>().DeliverPack(
                    pack.DefinitionId, Context.Definitions.Get<OfferSpecialPackDefinition>(pack.PackDefinitionId));
                break;
            case TemporaryDispatcherPayload hired:
                var hire = Context.Definitions.Get<OfferTemporaryDispatcherDefinition>(hired.DefinitionId);
                Context.Get<DispatcherModel>()
                    .Extend(hire.ContentCategoryId, hire.DispatcherId, Context.ServerTime, TimeSpan.FromSeconds(hire.Duration));
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(payload), "Payload is of no known kind.");
        }
    }
}
