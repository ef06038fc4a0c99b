namespace Definitions;

/// <summary>A store product.</summary>
[Table("in_app_purchase")]
public sealed class InAppPurchaseDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("google_play_store_id")] public string? StoreId { get; init; }

    public int Key => Id;
}
