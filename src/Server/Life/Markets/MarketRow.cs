namespace Hollowmere.Server;

/// <summary>A market, and how its offers are drawn.</summary>
[Table("server_market")]
sealed class MarketRow
{
    [Column("id")] public string Id { get; set; } = "";
    [Column("definition_id")] public int DefinitionId { get; set; }

    /// <summary>Seconds between new offers; 0 when they stay.</summary>
    [Column("refresh")] public int Refresh { get; set; }

    /// <summary>How many offers are drawn; 0 for all.</summary>
    [Column("slots")] public int Slots { get; set; }

    /// <summary>
    /// Whether the market is only created on demand: for a voucher that the player buys, or a treasure hunt that sets out. Such markets
    /// have ids like "voucher.7".
    /// </summary>
    public bool IsOnDemand => Id.Contains('.');
}

[Table("server_market_offer")]
sealed class MarketOfferRow : DefinitionBase
{
    [Column("market")] public string Market { get; set; } = "";

    /// <summary>0 when it may take any free slot.</summary>
    [Column("slot")] public int Slot { get; set; }

    [Column("weight")] public int Weight { get; set; }
    [Column("presentation_id")] public int PresentationId { get; set; }
    [Column("price")] public string Price { get; set; } = "";
    [Column("reward")] public string Reward { get; set; } = "";
    [Column("availability_count")] public int AvailabilityCount { get; set; }
    [Column("cooldown")] public int Cooldown { get; set; }
    [Column("level_from")] public int LevelFrom { get; set; }
    [Column("level_to")] public int LevelTo { get; set; }

    /// <summary>Must not be changed: each player gets a reward of their own from <see cref="Make"/>.</summary>
    public Reward Sold => field.IsEmpty() ? field = Parser.DeserializeObject<Reward>(Reward) : field;

    public MarketOfferSessionData Make(int slot) => new()
    {
        Slot = slot,
        PresentationId = PresentationId,
        Prices = [Price == "" ? new Article(Articles.Free, 1) : Parser.DeserializeObject<Article>(Price)],
        Reward = Parser.DeserializeObject<Reward>(Reward),
        AvailabilityCount = AvailabilityCount,
        Cooldown = Cooldown,
    };
}
