namespace Hollowmere.Models.BonusCoins;

/// <summary>Coins that only the server counts. Purchases with them arrive as transactions, which the player then consumes.</summary>
public interface IBonusCoinsModel : IReadOnlyModel
{
    int BalanceAmount { get; }
    bool HasPendingTransaction { get; }

    bool TryGetTransaction(string transactionId, [NotNullWhen(true)] out TransactionData? transaction);

    /// <summary>Returns the oldest transaction that matches the predicate.</summary>
    TransactionData? GetTransaction(Predicate<TransactionData> predicate);

    /// <summary>Adds the transactions that match the predicate, or all, to the list.</summary>
    void GetTransactions(List<TransactionData> result, Predicate<TransactionData>? predicate = null);

    /// <summary>Marks a purchase with bonus coins as pending, until the server updates the status.</summary>
    void SetActivePendingStatus();
}

public static class BonusCoinsEvents
{
    public readonly record struct OnBalanceUpdated : IEvent;

    public readonly record struct OnPendingStatusUpdated : IEvent;

    public readonly record struct OnTransactionCreated(string TransactionId) : IEvent;

    /// <summary>A transaction has changed. A status other than 0 says why it has failed.</summary>
    public readonly record struct OnTransactionUpdated(string TransactionId, int Status) : IEvent;

    public readonly record struct OnTransactionConsumed(string TransactionId) : IEvent;
}

public static class BonusCoinsErrors
{
    public const int TransactionNotFound = 9800;
    public const int TransactionNotConsumable = 9810;
}
