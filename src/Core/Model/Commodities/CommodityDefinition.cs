namespace Hollowmere.Models.Commodities;

/// <summary>A token that the player collects for an event.</summary>
[Table("commodity")]
public sealed class CommodityDefinition : DefinitionBase, ISingleKeyDefinition
{
    Reward _reward;

    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("event_id")] public int EventId { get; init; }
    [Column("sprite_id")] public string? SpriteId { get; init; }
    [Column("name_loca_key")] public string? NameLocaKey { get; init; }
    [Column("map_spot_id")] public int MapSpotId { get; init; }
    [Column("rewards")] public string? RewardRaw { get; init; }

    public int Key => Id;
    public MapSpotDefinition? Spot => field ??= Definitions.Find<MapSpotDefinition>(MapSpotId);

    public Reward Reward
    {
        get
        {
            if (_reward.Items is null && !string.IsNullOrEmpty(RewardRaw)) _reward = Parser.DeserializeObject<Reward>(RewardRaw);
            return _reward;
        }
    }
}
