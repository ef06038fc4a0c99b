namespace ContentBuilder.Working;

/// <summary>Something that is given: its kind (8 is an article), its row, how much of it, and its weight in a draw.</summary>
sealed record Item(int Id, int Value, int Amount, int Weight = 0)
{
    public const int Article = 8, Unlock = 6;

    /// <summary>The kinds that name a row, with their word in short rewards.</summary>
    public static readonly (string Word, int Kind, string Table)[] Kinds =
    [
        ("box", 1, "container"),
        ("building", 2, "city_loop_building"),
        ("dispatcher", 3, "temporary_dispatcher"),
        ("train", 4, "train"),
        ("income", 5, "destination"),
        ("unlock", Unlock, "unlocked_content"),
        ("event_dispatcher", 7, "temporary_dispatcher"),
        ("endless_dispatcher", 17, "temporary_dispatcher"),
        ("endless_boost", 18, "boost"),
        ("article", Article, "article"),
        ("commodity", 11, "commodity"),
        ("boost", 12, "boost"),
        ("event_boost", 15, "boost"),
        ("pool", 13, "reward_pool"),
        ("guild_gift", 14, "guild_reward_distribution"),
        ("consumable", 16, "consumable"),
    ];

    public static Item Of(int article, int amount) => new(Article, article, amount);
}

sealed record Reward(IReadOnlyList<Item> Items);

/// <summary>An amount of an article.</summary>
sealed record Amount(int Id, [property: System.Text.Json.Serialization.JsonPropertyName("Amount")] int Number)
{
    public static Amount Of(Item item) => new(item.Value, item.Amount);
}
