namespace Hollowmere.Models.Ships;

/// <summary>A ship that calls at the dock with a contract.</summary>
[Table("ship_loop")]
public sealed class ShipDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("contract_list_id")] public int ContractListId { get; init; }
    [Column("contract_slot_id")] public int ContractSlotId { get; init; }

    public int Key => Id;
    public ContractId ContractId => new(ContractListId, ContractSlotId);
    public ContractListDefinition ContractList => field ??= Definitions.Get<ContractListDefinition>(ContractListId);
    public ContractSlotDefinition? ContractSlot => field ??= ContractSlotDefinition.Find(Definitions, ContractId);
}
