namespace Hollowmere.Models.TrainTris;

public static class TrainTrisConsumableCategory
{
    public const string Carve = "tt_carve", Rotate = "tt_rotate", Morph = "tt_morph", Discard = "tt_discard";
}

[Table("traintris")]
public sealed class TrainTrisDefinition : DefinitionBase, ISingleKeyDefinition
{
    Article? _price;

    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("price")] public string PriceRaw { get; init; } = "";
    [Column("score_reward_article_id")] public int ScoreRewardArticleId { get; init; }

    /// <summary>How much cargo earns another box after the last level.</summary>
    [Column("endless_cargo_progress")] public int EndlessCargoProgress { get; init; }

    /// <summary>The unlock of the second place for a saved block; 0 if that is open from the start.</summary>
    [Column("stash_slot_unlocked_by")] public int StashSlotUnlockedBy { get; init; }

    /// <summary>How much more often a block comes that fits somewhere.</summary>
    [Column("suitable_block_coefficient")] public int SuitableBlockCoefficient { get; init; }
    [Column("allowed_consumable_ids")] public string? AllowedConsumableIdsRaw { get; init; }
    [Column("free_consumable_ids")] public string? FreeConsumableIdsRaw { get; init; }
    [Column("wagon_count_progress_unlocks")] public string? WagonCountProgressUnlocksRaw { get; init; }

    public int Key => Id;
    public Article Price => _price ??= Parser.DeserializeObject<Article>(PriceRaw);
    public IReadOnlyList<int> AllowedConsumableIds => field ??= DefinitionUtils.ParseInts(AllowedConsumableIdsRaw, ';');
    public IReadOnlyList<int> FreeConsumableIds => field ??= DefinitionUtils.ParseInts(FreeConsumableIdsRaw, ';');
    public IReadOnlyList<int> WagonCountProgressUnlocks => field ??= DefinitionUtils.ParseInts(WagonCountProgressUnlocksRaw, ';');

    /// <summary>The rewards for a wagon, sorted from the lowest to the highest, as are the levels and stages below.</summary>
    public IReadOnlyList<TrainTrisWagonRewardDefinition> WagonRewards => field ??=
        [.. (Definitions.Get<TrainTrisWagonRewardDefinition>() ?? []).Where(row => row.TrainTrisId == Id).OrderBy(row => row.ScoreFrom)];
    public IReadOnlyList<TrainTrisCargoProgress> CargoLevels => field ??=
        [.. (Definitions.Get<TrainTrisCargoProgress>() ?? []).Where(row => row.TrainTrisId == Id).OrderBy(row => row.Level)];
    public IReadOnlyList<TrainTrisCargoProgressStage> Stages => field ??=
        [.. (Definitions.Get<TrainTrisCargoProgressStage>() ?? []).Where(row => row.TrainTrisId == Id).OrderBy(row => row.Progress)];

    /// <summary>Returns the last reached stage that has a background; null if there is none.</summary>
    public TrainTrisCargoProgressStage? StageWithBackground(int cargoProgress) =>
        Stages.LastOrDefault(stage => stage.Progress <= cargoProgress && !string.IsNullOrEmpty(stage.BackgroundSpriteId));

    public int WagonsCount(int cargoProgress) => Math.Max(1, WagonCountProgressUnlocks.Distinct().Count(from => from <= cargoProgress));

    /// <summary>Returns all rewards of a wagon that is filled to this percentage.</summary>
    public IEnumerable<TrainTrisWagonRewardDefinition> Reached(int score) => WagonRewards.Where(tier => tier.ScoreFrom <= score);

    /// <summary>The cargo at which the next box comes; null when none does.</summary>
    public int? NextBoxAt(int cargoProgress) => CargoLevels.FirstOrDefault(level => level.Progress > cargoProgress)?.Progress
        ?? (EndlessCargoProgress > 0 ? cargoProgress + EndlessCargoProgress - cargoProgress % EndlessCargoProgress : null);
}

[Table("traintris_block")]
public sealed class TrainTrisBlockDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("difficulty_group")] public int DifficultyGroup { get; init; }
    [Column("cargo_progress_from")] public int CargoProgressFrom { get; init; }

    public int Key => Id;
    public string AssetName => $"block_{Id}";

    /// <summary>
    /// Returns how often the block comes while this many places are free. The steps of free places are the same for all difficulty groups.
    /// </summary>
    public int Weight(int remainingSpace)
    {
        var rows = Definitions.Get<TrainTrisBlockDifficultyDefinition>() ?? [];
        int bucket = rows.Where(row => row.RemainingSpace >= remainingSpace).Min(static row => (int?)row.RemainingSpace) ?? 0;
        return rows.Find(row => row.RemainingSpace == bucket && row.DifficultyGroup == DifficultyGroup)?.Weight ?? 0;
    }
}

[Table("traintris_block_difficulty")]
public sealed class TrainTrisBlockDifficultyDefinition : DefinitionBase
{
    [Column("remaining_space")] public int RemainingSpace { get; init; }
    [Column("difficulty_group")] public int DifficultyGroup { get; init; }
    [Column("weight")] public int Weight { get; init; }
}

[Table("traintris_wagon")]
public sealed class TrainTrisWagonDefinition : DefinitionBase, ISingleKeyDefinition
{
    public const int TutorialWagonId = 999;

    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("weight")] public int Weight { get; init; }
    [Column("cargo_progress_from")] public int CargoProgressFrom { get; init; }

    public int Key => Id;
    public string AssetName => $"wagon_{Id}";
}

/// <summary>A crate that a wagon earns if it is filled to a certain percentage.</summary>
[Table("traintris_wagon_reward")]
public sealed class TrainTrisWagonRewardDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("traintris_id")] public int TrainTrisId { get; init; }
    [Column("score_from")] public int ScoreFrom { get; init; }
    [Column("sprite_id")] public string? SpriteId { get; init; }
    [Column("bonus_score_amount")] public int BonusScoreAmount { get; init; }
    [Column("cargo_progress")] public int CargoProgress { get; init; }

    public int Key => Id;
}

[Table("traintris_cargo_progress")]
public sealed class TrainTrisCargoProgress : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("traintris_id")] public int TrainTrisId { get; init; }
    [Column("level")] public int Level { get; init; }
    [Column("progress")] public int Progress { get; init; }

    public int Key => Id;
}

/// <summary>What the event's page announces for a certain amount of cargo, and shows once it is reached.</summary>
[Table("traintris_cargo_progress_stage")]
public sealed class TrainTrisCargoProgressStage : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("traintris_id")] public int TrainTrisId { get; init; }
    [Column("progress")] public int Progress { get; init; }
    [Column("unlock_loca_key")] public string? UnlockLocaKey { get; init; }
    [Column("icon_sprite_id")] public string? IconSpriteId { get; init; }
    [Column("background_sprite_id")] public string? BackgroundSpriteId { get; init; }

    public int Key => Id;
    public string BackgroundAssetName => $"train_tris_stage/{BackgroundSpriteId}";
}
