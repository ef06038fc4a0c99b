namespace Hollowmere.Models.Destinations;

public record struct UpgradeDestinationForGemsInput(int DestinationId) : ICommandInputData;

/// <summary>Upgrades a destination with the materials that the player has, and gems for the missing ones.</summary>
[Command("Destination:UpgradeForGems")]
public sealed class UpgradeDestinationForGems : CommandBase<GameModelContext, UpgradeDestinationForGemsInput>
{
    DestinationModel _destinationModel = null!;
    WarehouseModel _warehouseModel = null!;

    protected override void Init()
    {
        _destinationModel = Context.Get<DestinationModel>();
        _warehouseModel = Context.Get<WarehouseModel>();
    }

    protected override ValidationResult Validate(UpgradeDestinationForGemsInput input)
    {
        var result = UpgradeDestination.ValidateLevel(_destinationModel.GetOrCreate(input.DestinationId), Context, out var price);
        if (result.IsFail) return result;
        if (_warehouseModel.GetMissingPurchasableArticles(price) is not { IsValid: true } missing)
            return Fail(WarehouseErrors.NoMissingMaterials);
        return _warehouseModel.HasEnough(missing.GemPrice) ? Pass() : Fail(WarehouseErrors.NotEnoughGems);
    }

    protected override ICommandOutputData? Execute(UpgradeDestinationForGemsInput input)
    {
        var destination = _destinationModel.GetOrCreate(input.DestinationId)!;
        return _warehouseModel.TryPayWithGems(destination.LevelDefinition.Next!.Price!, out _)
            ? UpgradeDestination.LevelUp(destination, Context)
            : null;
    }
}
