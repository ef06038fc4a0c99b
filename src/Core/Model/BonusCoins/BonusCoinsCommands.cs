namespace Hollowmere.Models.BonusCoins;

public readonly record struct ConsumeTransactionData(string TransactionId) : ICommandInputData;

[Command("BonusCoins:Consume")]
public sealed class ConsumeTransaction : CommandBase<GameModelContext, ConsumeTransactionData>
{
    protected override ValidationResult Validate(ConsumeTransactionData input)
    {
        if (!Context.Get<BonusCoinsModel>().TryGetTransaction(input.TransactionId ?? "", out var transaction))
            return Fail(BonusCoinsErrors.TransactionNotFound);
        return transaction.IsConsumable ? Pass() : Fail(BonusCoinsErrors.TransactionNotConsumable);
    }

    protected override ICommandOutputData Execute(ConsumeTransactionData input)
    {
        Context.Get<BonusCoinsModel>().ConsumeTransaction(input.TransactionId);
        return CommandOutput.Server;
    }
}

public sealed class BalanceUpdatedData : ICommandData
{
    public int BalanceAmount { get; set; }
}

[BackendCommand("BonusCoins:BalanceAmount:Update")]
public sealed class BalanceUpdated : BackendCommandBase<GameModelContext, BalanceUpdatedData>
{
    protected override void Execute(BalanceUpdatedData data) =>
        Context.Get<BonusCoinsModel>().UpdateBalance(data.BalanceAmount);
}

public sealed class PendingStatusUpdatedData : ICommandData
{
    public bool HasPendingTransaction { get; set; }
}

[BackendCommand("BonusCoins:PendingStatus:Update")]
public sealed class PendingStatusUpdated : BackendCommandBase<GameModelContext, PendingStatusUpdatedData>
{
    protected override void Execute(PendingStatusUpdatedData data) =>
        Context.Get<BonusCoinsModel>().UpdatePendingStatus(data.HasPendingTransaction);
}

public sealed class TransactionCreatedData : ICommandData
{
    public TransactionSessionData Transaction { get; set; } = new();
}

[BackendCommand("BonusCoins:Transaction:Create")]
public sealed class TransactionCreated : BackendCommandBase<GameModelContext, TransactionCreatedData>
{
    protected override void Execute(TransactionCreatedData data) =>
        Context.Get<BonusCoinsModel>().CreateTransaction(data.Transaction);
}

public sealed class TransactionUpdatedData : ICommandData
{
    public string TransactionId { get; set; } = "";
    public bool IsConsumable { get; set; }
    public int Status { get; set; }
}

[BackendCommand("BonusCoins:Transaction:Update")]
public sealed class TransactionUpdated : BackendCommandBase<GameModelContext, TransactionUpdatedData>
{
    protected override void Execute(TransactionUpdatedData data) =>
        Context.Get<BonusCoinsModel>().UpdateTransaction(data.TransactionId, data.IsConsumable, data.Status);
}
