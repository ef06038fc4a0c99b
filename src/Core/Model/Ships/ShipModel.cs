namespace Hollowmere.Models.Ships;

public interface IShipModel : IReadOnlyModel
{
    /// <summary>The player level from which ships call.</summary>
    int LevelFrom { get; }

    /// <summary>Returns the contract of the ship at the dock; null if there is no ship.</summary>
    ContractData? Current();
}

/// <summary>The ship at the dock. Its contract is kept in the contract model, like all others.</summary>
[Model("ship_loop")]
public sealed class ShipModel : ModelBase<ShipSessionData>, IShipModel
{
    ContractModel _contractModel = null!;
    ShipDefinition? _shipDefinition;

    public int LevelFrom { get; private set; }

    protected override void Init(ShipSessionData? initialData)
    {
        LevelFrom = Context.Definitions.GetSetting("ship_loop", GameSettingKey.ShipLoopLevelFrom);
        Change(initialData?.DefinitionId ?? 0);
    }

    protected override void PostInit(ShipSessionData? initialData) => _contractModel = Context.Get<ContractModel>();

    public override ShipSessionData Export() => new() { DefinitionId = _shipDefinition?.Id ?? 0 };

    public ContractData? Current() =>
        _shipDefinition is { } ship && _contractModel.TryGet(ship.ContractId, out var contract) ? contract : null;

    /// <summary>0 for no ship.</summary>
    public void Change(int definitionId) =>
        _shipDefinition = definitionId == 0 ? null : Context.Definitions.Get<ShipDefinition>(definitionId);
}

public sealed class ShipLoopChangedData : ICommandData
{
    public int DefinitionId { get; set; }
}

[BackendCommand("ShipLoop:Change")]
public sealed class ShipLoopChangedCommand : BackendCommandBase<GameModelContext, ShipLoopChangedData>
{
    protected override void Execute(ShipLoopChangedData data) => Context.Get<ShipModel>().Change(data.DefinitionId);
}
