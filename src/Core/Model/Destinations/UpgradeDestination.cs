namespace Hollowmere.Models.Destinations;

public record struct UpgradeDestinationInput(int DestinationId) : ICommandInputData;

[Command("Destination:Upgrade")]
public sealed class UpgradeDestination : CommandBase<GameModelContext, UpgradeDestinationInput>
{
    DestinationModel _destinationModel = null!;
    WarehouseModel _warehouseModel = null!;

    protected override void Init()
    {
        _destinationModel = Context.Get<DestinationModel>();
        _warehouseModel = Context.Get<WarehouseModel>();
    }

    protected override ValidationResult Validate(UpgradeDestinationInput input)
    {
        var result = ValidateLevel(_destinationModel.GetOrCreate(input.DestinationId), Context, out var price);
        if (result.IsFail) return result;
        return _warehouseModel.HasEnough(price) ? Pass() : Fail(WarehouseErrors.NotEnoughMaterials);
    }

    protected override ICommandOutputData? Execute(UpgradeDestinationInput input)
    {
        var destination = _destinationModel.GetOrCreate(input.DestinationId)!;
        _warehouseModel.Remove(destination.LevelDefinition.Next!.Price!);
        return LevelUp(destination, Context);
    }

    /// <summary>Whether there is a next level that is open to the player and for sale.</summary>
    internal static ValidationResult ValidateLevel(DestinationData? destination, GameModelContext context, out IReadOnlyList<Article> price)
    {
        price = destination?.LevelDefinition.Next?.Price ?? [];
        if (destination is null) return Fail(DestinationErrors.NotOwned);
        if (destination.LevelDefinition.Next is not { Price: not null } next) return Fail(DestinationErrors.MaxedOut);
        return context.GetReadOnly<IPlayerModel>().Level < next.LevelFrom ? Fail(PlayerErrors.InsufficientLevel) : Pass();
    }

    internal static CommandOutput LevelUp(DestinationData destination, GameModelContext context)
    {
        var next = destination.LevelDefinition.Next!;
        destination.SetLevel(next);
        destination.IsStored = true;
        context.EventAggregator.TriggerAsync(new DestinationEvents.OnDestinationUpgraded(next.Id, next.Level));
        return CommandOutput.Server;
    }
}
