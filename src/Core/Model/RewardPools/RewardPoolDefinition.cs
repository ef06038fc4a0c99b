namespace Hollowmere.Models.RewardPools;

/// <summary>A reward that the server draws at random.</summary>
[Table("reward_pool")]
public sealed class RewardPoolDefinition : DefinitionBase, ISingleKeyDefinition
{
    Reward? _reward;

    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("name_loca_key")] public string NameLocaKey { get; init; } = "";
    [Column("sprite_id")] public string SpriteId { get; init; } = "";
    [Column("asset_name")] public string AssetName { get; init; } = "";
    [Column("rewards")] public string? RewardRaw { get; init; }

    public int Key => Id;

    /// <summary>Everything that can be drawn.</summary>
    public Reward Reward => _reward ??= Parser.ParseReward(RewardRaw);
}
