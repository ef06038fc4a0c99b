namespace Hollowmere.Models.Milestones;

public enum MilestoneCategory { Undefined, Event, Community, Prestige, Season, Competition, Region }

/// <summary>A track of rewards, each for reaching a certain progress. The server counts the progress.</summary>
[Table("milestone")]
public sealed class MilestoneDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("type")] public string CategoryRaw { get; init; } = "";

    /// <summary>The article as whose amount the progress is shown.</summary>
    [Column("article_id_to_collect")] public int ArticleIdToCollect { get; init; }

    /// <summary>Another milestone, whose progress gates the rewards of this one; 0 for none.</summary>
    [Column("referenced_by")] public int ReferencedByMilestone { get; init; }

    /// <summary>The unlock of a premium track; 0 for a free one.</summary>
    [Column("unlocked_by")] public int UnlockedById { get; init; }

    [Column("allow_video_reward")] public bool AllowVideoReward { get; init; }
    [Column("sprite_id")] public string SpriteId { get; init; } = "";

    /// <summary>The end of the track. Endless chests count from here.</summary>
    [Column("max_progress")] public int MaxProgress { get; init; }

    public int Key => Id;

    public MilestoneCategory Category =>
        Enum.TryParse(CategoryRaw, ignoreCase: true, out MilestoneCategory category) ? category : MilestoneCategory.Undefined;

    public ArticleDefinition ArticleToCollect => field ??= Definitions.Get<ArticleDefinition>(ArticleIdToCollect);

    /// <summary>The rewards, in the order in which they are claimed.</summary>
    public IReadOnlyList<MilestoneRewardDefinition> Rewards => field ??= FindRewards();

    /// <summary>Returns the pass to which the track belongs; null if there is none.</summary>
    public RewardPassDefinition? FindPass() => Definitions.Get<RewardPassDefinition>()?.Find(pass => pass.MilestoneIds.Contains(Id));

    List<MilestoneRewardDefinition> FindRewards()
    {
        int id = Id;
        return [.. (Definitions.Get<MilestoneRewardDefinition>(row => row.MilestoneId == id) ?? []).Order()];
    }
}
