namespace Hollowmere.Models.Contracts;

[Table("contract_slot")]
public sealed class ContractSlotDefinition : DefinitionBase
{
    [PrimaryKey, Column("id")] public int UniqueId { get; init; }
    [Column("contract_list_id")] public int ContractListId { get; init; }
    [Column("slot")] public int SlotId { get; init; }
    [Column("sprite_id")] public string SpriteId { get; init; } = "";
    [Column("asset_name")] public string AssetNameRaw { get; init; } = "";
    [Column("price_article_id")] public int PriceArticleId { get; init; }
    [Column("price_article_amount")] public int PriceArticleAmount { get; init; }

    /// <summary>Seconds that an activated contract runs; 0 for as long as it is valid.</summary>
    [Column("available_for")] public int AvailableFor { get; init; }

    /// <summary>Whether the slot is for a single contract and removed together with it.</summary>
    [Column("one_contract_purchase")] public bool IsOneTimeContract { get; init; }

    [Column("unlocked_by")] public int UnlockedBy { get; init; }
    [Column("place_sprite_id")] public string? PlaceSpriteId { get; init; }

    public Article Price => new(PriceArticleId, PriceArticleAmount);
    public ContractId ContractId => new(ContractListId, SlotId);
    public ContractListDefinition ContractList => field ??= Definitions.Get<ContractListDefinition>(ContractListId);
    public string AssetName => "contract/" + AssetNameRaw.ToLowerInvariant();

    public static ContractSlotDefinition? Find(IDefinitions definitions, ContractId id)
    {
        var (list, slot) = id;
        return definitions.Find<ContractSlotDefinition>(row => row.ContractListId == list && row.SlotId == slot);
    }
}

[Table("contract_presentation_data")]
public sealed class ContractPresentationDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("hud_sprite_id")] public string HudSpriteId { get; init; } = "";
    [Column("background_color")] public string BackgroundColor { get; init; } = "";
    [Column("title_loca_key")] public string TitleLocaKey { get; init; } = "";
    [Column("pass_button_loca_key")] public string PassButtonLocaKey { get; init; } = "";
    [Column("accept_button_loca_key")] public string AcceptButtonLocaKey { get; init; } = "";
    [Column("speed_up_loca_key")] public string SpeedUpLocaKey { get; init; } = "";
    [Column("purchase_loca_key")] public string PurchaseLocaKey { get; init; } = "";
    [Column("away_loca_key")] public string AwayLocaKey { get; init; } = "";

    public int Key => Id;

    public override string ToString() => $"contract_presentation_data id={Id}";
}
