namespace Hollowmere.Models.Factories;

public readonly record struct CancelProductOrderInput(int FactoryId, int Index) : ICommandInputData;

/// <summary>Cancels an order and returns all materials, including those that were paid for with gems.</summary>
[Command("Factory:CancelProductOrder")]
public sealed class CancelProductOrderCommand : CommandBase<GameModelContext, CancelProductOrderInput>
{
    protected override ICommandOutputData? Execute(CancelProductOrderInput input)
    {
        var factories = Context.Get<FactoryModel>();
        if (factories.GetArticlesFromProduct(input.FactoryId, input.Index) is not { } articles) return null;

        Context.Get<WarehouseModel>().Add(articles);
        factories.CancelProductOrder(input.FactoryId, input.Index, Context.ServerTime);
        return CommandOutput.Server;
    }
}
