/*
 * Describes rail builders, their batches, stages and bonus rewards as table rows, and derives from
 * them what the model and the reward calculation need. BatchAfter sets the order in which batches
 * follow each other. A stage supplies its starting turns or seconds, the helpers it allows and the
 * thresholds of its bonuses. Prices, rewards and id lists are parsed from raw columns at first use
 * and then kept, so later reads don't parse again.
 */
namespace Hollowmere.Models.RailBuilder;

public static class RailBuilderStageCategory
{
    public const int Turns = 1, Time = 2;
}

/// <summary>
/// RailBuilderModel registers all four as helpers, but only MoreTurns and MoreTime raise the
/// highest result that a stage in progress allows.
/// </summary>
public static class AdventureConsumableCategory
{
    public const string MoreTurns = "adventure_more_turns", MoreTime = "adventure_more_time";
    public const string SmartStart = "adventure_smart_start", AutoSolve = "adventure_autosolve";
}

[Table("railbuilder")]
public sealed class RailBuilderDefinition : DefinitionBase, ISingleKeyDefinition
{
    Article? _price;

    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("price")] public string PriceRaw { get; init; } = "";
    [Column("description_loca_key")] public string? DescriptionLocaKey { get; init; }
    [Column("background_sprite_id")] public string? BackgroundSpriteId { get; init; }
    [Column("video_reward_id")] public int VideoRewardId { get; init; }

    public int Key => Id;

    /// <summary>The price of one stage, in tickets.</summary>
    public Article Price => _price ??= Parser.DeserializeObject<Article>(PriceRaw);

    /// <summary>Returns the batch after the given one, or the first one for null. The last batch is repeated.</summary>
    public RailBuilderBatchDefinition? BatchAfter(RailBuilderBatchDefinition? previous)
    {
        // Batches are compared by Ordering and not by id, so gaps do no harm: with orderings 1, 2
        // and 5, the batch after 2 is 5, and after 5 it is 5 again. For null the search starts
        // above 0. The result is null only if the rail builder has no batches.
        var batches = (Definitions.Get<RailBuilderBatchDefinition>() ?? []).Where(batch => batch.RailbuilderId == Id)
            .OrderBy(static batch => batch.Ordering).ToList();
        return batches.Find(batch => batch.Ordering > (previous?.Ordering ?? 0)) ?? batches.LastOrDefault();
    }
}

/// <summary>A series of stages, with a reward for completing all of them.</summary>
[Table("railbuilder_batch")]
public sealed class RailBuilderBatchDefinition : DefinitionBase, ISingleKeyDefinition
{
    Reward? _rewards;

    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("railbuilder_id")] public int RailbuilderId { get; init; }
    [Column("ordering")] public int Ordering { get; init; }
    [Column("rewards")] public string? RewardsRaw { get; init; }

    public int Key => Id;
    public Reward Rewards => _rewards ??= Parser.ParseReward(RewardsRaw);
}

[Table("railbuilder_stagegroup_stage")]
public sealed class RailBuilderStageDefinition : DefinitionBase, ISingleKeyDefinition
{
    Reward? _reward, _videoAdReward;

    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("difficulty")] public int Difficulty { get; init; }
    [Column("weight")] public int Weight { get; init; }

    /// <summary>A <see cref="RailBuilderStageCategory"/>.</summary>
    [Column("category")] public int Category { get; init; }
    [Column("ribbon_loca_ket")] public string? RibbonLocaKey { get; init; }
    [Column("asset_name")] public string AssetName { get; init; } = "";
    [Column("tileset")] public string Tileset { get; init; } = "";

    /// <summary>How many turns or seconds must be left for the full reward.</summary>
    [Column("reward_target")] public int RewardTarget { get; init; }

    /// <summary>The turns or seconds at the start of the stage.</summary>
    [Column("reward_target_threshold")] public int RewardTargetThreshold { get; init; }
    [Column("allowed_consumable_ids")] public string? AllowedConsumableIdsRaw { get; init; }
    [Column("bonus_reward_ids")] public string? BonusRewardIdsRaw { get; init; }
    [Column("reward")] public string? RewardRaw { get; init; }
    [Column("video_ad_reward")] public string? VideoAdRewardRaw { get; init; }

    public int Key => Id;
    /// <summary>
    /// Any category other than Time counts as turns here.
    /// </summary>
    public bool IsTimed => Category == RailBuilderStageCategory.Time;
    public Reward Reward => _reward ??= Parser.ParseReward(RewardRaw);
    public Reward VideoAdReward => _videoAdReward ??= Parser.ParseReward(VideoAdRewardRaw);
    /// <summary>
    /// The ids are separated by semicolons. A helper can be used only if its id is in this list for
    /// the current stage of some rail builder.
    /// </summary>
    public IReadOnlyList<int> AllowedConsumableIds => field ??= DefinitionUtils.ParseInts(AllowedConsumableIdsRaw, ';');
    /// <summary>
    /// The order of the ids matters, because a bonus gets its threshold from its position in this
    /// list.
    /// </summary>
    public IReadOnlyList<int> BonusRewardIds => field ??= DefinitionUtils.ParseInts(BonusRewardIdsRaw, ';');

    /// <summary>The bonus rewards, each with the turns or seconds that must be left for it.</summary>
    public IEnumerable<(int Threshold, Reward Reward)> Bonuses =>
        BonusRewardIds.Select((id, index) => (GetBonusThreshold(index), Definitions.Get<RailBuilderBonusRewardDefinition>(id).Reward));

    /// <summary>
    /// Spreads the thresholds evenly up to RewardTarget and rounds them up: a target of 10 with 3
    /// bonuses gives 4, 7 and 10. The division is done in double, since whole numbers would cut 10
    /// / 3 to 3. Narrowing to float before rounding up drops tiny errors that could otherwise lift
    /// an exact value to the next number. For a positive target the thresholds never fall as the
    /// index grows, which RailBuilderReward needs because it stops at the first one not reached.
    /// </summary>
    public int GetBonusThreshold(int index) => (int)MathF.Ceiling((float)((double)RewardTarget / BonusRewardIds.Count * (index + 1)));
}

[Table("railbuilder_bonus_reward")]
public sealed class RailBuilderBonusRewardDefinition : DefinitionBase, ISingleKeyDefinition
{
    Reward? _reward;

    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("rewards")] public string? RewardRaw { get; init; }

    public int Key => Id;
    public Reward Reward => _reward ??= Parser.ParseReward(RewardRaw);
}
