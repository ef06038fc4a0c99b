namespace Hollowmere.Models.Hunt;

/// <summary>What a move of a hunt costs, and its texts and art.</summary>
[Table("treasure_hunt")]
public sealed class TreasureHuntDefinition : DefinitionBase, ISingleKeyDefinition
{
    Article? _price;

    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("title_loca_key")] public string TitleLocaKey { get; init; } = "";
    [Column("map_tab_id")] public int MapTabId { get; init; }
    [Column("commodity_tab_id")] public int CommodityTabId { get; init; }
    [Column("empty_slot_sprite_id")] public string EmptySlotSpriteId { get; init; } = "";
    [Column("purchase_slot_sprite_id")] public string PurchaseSlotSpriteId { get; init; } = "";
    [Column("line_sprite_id")] public string LineSpriteId { get; init; } = "";
    [Column("activation_loca_key")] public string ActivationLocaKey { get; init; } = "";
    [Column("assign_to_slot_loca_key")] public string AssignToSlotLocaKey { get; init; } = "";
    [Column("empty_slot_loca_key")] public string EmptySlotLocaKey { get; init; } = "";
    [Column("purchase_slot_loca_key")] public string PurchaseSlotLocaKey { get; init; } = "";
    [Column("commodities_help_loca_key")] public string CommoditiesHelpLocaKey { get; init; } = "";
    [Column("price")] public string? PriceRaw { get; init; }
    [Column("market_title_loca_key")] public string MarketTitleLocaKey { get; init; } = "";
    [Column("market_description_loca_key")] public string MarketDescriptionLocaKey { get; init; } = "";
    [Column("available_commodities_loca_key")] public string AvailableCommoditiesLocaKey { get; init; } = "";
    [Column("activation_error_loca_key")] public string ActivationErrorLocaKey { get; init; } = "";
    [Column("hunt_completed_loca_key")] public string HuntCompletedLocaKey { get; init; } = "";
    [Column("hunt_completed_message_loca_key")] public string HuntCompletedMessageLocaKey { get; init; } = "";
    [Column("commodity_delivered_loca_key")] public string CommodityDeliveredLocaKey { get; init; } = "";
    [Column("market_sprite_id")] public string MarketSpriteId { get; init; } = "";
    [Column("ticket_sprite_id")] public string TicketSpriteId { get; init; } = "";
    [Column("blank_ticket_sprite_id")] public string BlankTicketSpriteId { get; init; } = "";
    [Column("commodities_background_sprite_id")] public string TicketsBackgroundSpriteId { get; init; } = "";
    [Column("commodities_loca_key")] public string TicketsLocaKey { get; init; } = "";
    [Column("background_sprite_id")] public string BackgroundSpriteId { get; init; } = "";
    [Column("no_commodities_loca_key")] public string NoCommoditiesLocaKey { get; init; } = "";
    [Column("top_background_gradient")] public string? TopBackgroundGradientRaw { get; init; }
    [Column("bottom_background_gradient")] public string? BottomBackgroundGradientRaw { get; init; }

    public int Key => Id;

    /// <summary>The price of one move.</summary>
    public Article Price => _price ??= string.IsNullOrEmpty(PriceRaw) ? Article.Empty : Parser.DeserializeObject<Article>(PriceRaw);

    public IReadOnlyList<TreasureHuntSlotDefinition> Slots =>
        field ??= Definitions.Get<TreasureHuntSlotDefinition>(slot => slot.TreasureHuntId == Id) ?? [];

    public TabDefinition MapTab => field ??= Definitions.Get<TabDefinition>(MapTabId);
    public TabDefinition CommodityTab => field ??= Definitions.Get<TabDefinition>(CommodityTabId);
    public FourWayGradientData TopBackgroundGradient => Gradient(TopBackgroundGradientRaw);
    public FourWayGradientData BottomBackgroundGradient => Gradient(BottomBackgroundGradientRaw);

    public TreasureHuntSlotDefinition? FindSlot(int slot) => Slots.FirstOrDefault(row => row.Slot == slot);

    FourWayGradientData Gradient(string? json) =>
        string.IsNullOrEmpty(json) ? FourWayGradientData.Default : Parser.DeserializeObject<FourWayGradientData>(json);
}

/// <summary>Room for one kind of commodity. Players own the free slots from the start.</summary>
[Table("treasure_hunt_slot")]
public sealed class TreasureHuntSlotDefinition : DefinitionBase
{
    Article? _price;

    [Column("treasure_hunt_id")] public int TreasureHuntId { get; init; }
    [Column("slot")] public int Slot { get; init; }
    [Column("price")] public string? PriceRaw { get; init; }

    public Article Price => _price ??= string.IsNullOrEmpty(PriceRaw) ? Article.Empty : Parser.DeserializeObject<Article>(PriceRaw);
}
