namespace Hollowmere.Models.Wheel;

[Table("lucky_wheel")]
public sealed class LuckyWheelDefinition : DefinitionBase, ISingleKeyDefinition
{
    Reward? _reward;

    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("level_from")] public int LevelFrom { get; init; }

    /// <summary>The spins that fill the chest.</summary>
    [Column("chest_requirement")] public int ChestRequirement { get; init; }

    [Column("reward")] public string? RewardRaw { get; init; }

    public int Key => Id;

    /// <summary>What the chest holds.</summary>
    public Reward Reward => _reward ??= string.IsNullOrEmpty(RewardRaw) ? Reward.Empty : Parser.DeserializeObject<Reward>(RewardRaw);
}

[Table("lucky_wheel_setup")]
public sealed class LuckyWheelSetupDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("daily_spins")] public int DailySpins { get; init; }
    [Column("extra_spin_delay")] public int ExtraSpinDelayInSeconds { get; init; }
    [Column("extra_spin_duration")] public int ExtraSpinDurationInSeconds { get; init; }
    [Column("cooldown_duration")] public int CooldownDurationInSeconds { get; init; }

    public int Key => Id;

    /// <summary>The time from the last spin of the day to the bonus spin.</summary>
    public TimeSpan ExtraSpinDelay => TimeSpan.FromSeconds(ExtraSpinDelayInSeconds);

    public TimeSpan ExtraSpinDuration => TimeSpan.FromSeconds(ExtraSpinDurationInSeconds);

    /// <summary>The time between two spins.</summary>
    public TimeSpan CooldownDuration => TimeSpan.FromSeconds(CooldownDurationInSeconds);
}
