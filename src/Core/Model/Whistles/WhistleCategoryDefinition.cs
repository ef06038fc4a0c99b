namespace Hollowmere.Models.Whistles;

[Table("whistle_category")]
public sealed class WhistleCategoryDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("video_reward_id")] public int VideoRewardId { get; init; }

    public int Key => Id;
    public VideoRewardDefinition VideoReward => field ??= Definitions.Get<VideoRewardDefinition>(VideoRewardId);
}
