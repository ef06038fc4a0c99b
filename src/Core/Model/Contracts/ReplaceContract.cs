namespace Hollowmere.Models.Contracts;

public record struct ReplaceContractInput(int ContractListId, int Slot) : ICommandInputData;

/// <summary>Replaces a contract by another one. After that the whole list has a cooldown.</summary>
[Command("Contract:Replace")]
public sealed class ReplaceContract : CommandBase<GameModelContext, ReplaceContractInput>
{
    ContractModel _contractModel = null!;

    protected override void Init() => _contractModel = Context.Get<ContractModel>();

    protected override ValidationResult Validate(ReplaceContractInput input)
    {
        if (_contractModel.GetContractList(input.ContractListId) is not { } list) return Fail(ContractErrors.ListDoesNotExist);
        if (!_contractModel.TryGet(new ContractId(input.ContractListId, input.Slot), out var contract) || contract.IsAway())
            return Fail(ContractErrors.ContractDoesNotExist);
        return list.CanReplace(Context.ServerTime) && Context.BringsOrders(list.Id) ? Pass() : Fail(ContractErrors.CannotReplace);
    }

    protected override ICommandOutputData? Execute(ReplaceContractInput input)
    {
        _contractModel.Replace(new ContractId(input.ContractListId, input.Slot), Context.ServerTime);
        return Context.AwaitNext(input.ContractListId);
    }
}

/// <summary><c>ArticleId</c> is that of gems, or the one that stands for a rewarded video.</summary>
public record struct ReplaceContractInstantlyInput(int ContractListId, int Slot, int ArticleId) : ICommandInputData;

[Command("Contract:ReplaceInstantly")]
public sealed class ReplaceContractInstantly : CommandBase<GameModelContext, ReplaceContractInstantlyInput>
{
    WarehouseModel _warehouseModel = null!;
    ContractModel _contractModel = null!;

    protected override void Init()
    {
        _warehouseModel = Context.Get<WarehouseModel>();
        _contractModel = Context.Get<ContractModel>();
    }

    protected override ValidationResult Validate(ReplaceContractInstantlyInput input)
    {
        if (_contractModel.GetContractList(input.ContractListId) is not { } list) return Fail(ContractErrors.ListDoesNotExist);
        if (!_contractModel.TryGet(new ContractId(input.ContractListId, input.Slot), out var contract) || contract.IsAway())
            return Fail(ContractErrors.ContractDoesNotExist);
        if (!Context.BringsOrders(list.Id)) return Fail(ContractErrors.CannotReplace);
        return input.ArticleId switch
        {
            Articles.Gems when !_warehouseModel.HasEnough(PriceOf(list)) => Fail(WarehouseErrors.NotEnoughGems),
            Articles.VideoReward when !list.CanVideoReplace(Context.ServerTime) => Fail(ContractErrors.CannotVideoReplace),
            _ => Pass()
        };
    }

    protected override ICommandOutputData? Execute(ReplaceContractInstantlyInput input)
    {
        var id = new ContractId(input.ContractListId, input.Slot);
        _contractModel.ReplaceInstantly(id, Context.ServerTime, input.ArticleId);
        if (input.ArticleId != Articles.Gems) return Context.AwaitNext(id.ListId);

        var price = PriceOf(_contractModel.GetContractList(id.ListId)!);
        _warehouseModel.Remove(price);
        Context.EventAggregator.TriggerAsync(
            new CommonEvents.OnSpendVirtualCurrency(price, CommonEvents.ItemName.ReplaceContractInstantly));
        return Context.AwaitNext(id.ListId);
    }

    static Article PriceOf(ContractListData list) => new(Articles.Gems, list.Definition.Replacement?.ReplaceGemAmount ?? 0);
}
