namespace Hollowmere.Models.BonusCoins;

/// <summary>Coins that only the server counts. What is bought for them comes as a transaction, which the player then consumes.</summary>
public interface IBonusCoinsModel : IReadOnlyModel
{
    int BalanceAmount { get; }
    bool HasPendingTransaction { get; }

    bool TryGetTransaction(string transactionId, [NotNullWhen(true)] out TransactionData? transaction);

    /// <summary>The oldest that the predicate accepts.</summary>
    TransactionData? GetTransaction(Predicate<TransactionData> predicate);

    /// <summary>Appends those that the predicate accepts, or all.</summary>
    void GetTransactions(List<TransactionData> result, Predicate<TransactionData>? predicate = null);

    /// <summary>A purchase with the account's coins is under way; the server ends this.</summary>
    void SetActivePendingStatus();
}

public static class BonusCoinsEvents
{
    public readonly record struct OnBalanceUpdated : IEvent;

    public readonly record struct OnPendingStatusUpdated : IEvent;

    public readonly record struct OnTransactionCreated(string TransactionId) : IEvent;

    /// <summary>A status other than 0 says why it has failed.</summary>
    public readonly record struct OnTransactionUpdated(string TransactionId, int Status) : IEvent;

    public readonly record struct OnTransactionConsumed(string TransactionId) : IEvent;
}

public static class BonusCoinsErrors
{
    public const int TransactionNotFound = 9800;
    public const int TransactionNotConsumable = 9810;
}
