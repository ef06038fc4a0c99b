namespace Hollowmere.Models.Player;

[Table("player_level")]
public sealed class PlayerLevelDefinition : DefinitionBase, ISingleKeyDefinition
{
    Reward? _reward;

    [PrimaryKey, Column("level")] public int Level { get; init; }

    /// <summary>The experience that the next level costs.</summary>
    [Column("xp")] public int Xp { get; init; }

    [Column("rewards")] public string? RewardRaw { get; init; }

    public int Key => Level;

    /// <summary>The reward for reaching the level.</summary>
    public Reward Reward => _reward ??= Parser.ParseReward(RewardRaw);
}
