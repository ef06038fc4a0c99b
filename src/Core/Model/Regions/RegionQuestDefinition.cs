namespace Hollowmere.Models.Regions;

/// <summary>The quest of a job location, whose id it shares.</summary>
[Table("region_quest")]
public sealed class RegionQuestDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("job_location_id")] public int JobLocationId { get; init; }
    [Column("region_id")] public int RegionId { get; init; }

    /// <summary>The quest's weight in the region's progress.</summary>
    [Column("progression_weight")] public int Weight { get; init; }

    public int Key => JobLocationId;
    public IReadOnlyList<RegionQuestMilestoneDefinition> Milestones => field ??= ReadMilestones();

    List<RegionQuestMilestoneDefinition> ReadMilestones()
    {
        var id = JobLocationId;
        return [.. (Definitions.Get<RegionQuestMilestoneDefinition>(row => row.JobLocationId == id) ?? []).OrderBy(row => row.Milestone)];
    }
}

[Table("region_quest_milestone")]
public sealed class RegionQuestMilestoneDefinition : DefinitionBase
{
    const int ProgressVersion = 2;

    Reward _reward;
    int? _progress;

    [Column("job_location_id")] public int JobLocationId { get; init; }

    /// <summary>The milestone's number within the quest, from 1.</summary>
    [Column("milestone")] public int Milestone { get; init; }

    [Column("milestone_count")] public int MilestoneCount { get; init; }
    [Column("milestone_progress")] public int MilestoneProgress { get; init; }
    [Column("force_region_collect")] public bool ForceRegionCollect { get; init; }
    [Column("rewards")] public string? RewardRaw { get; init; }
    [Column("dialogue_id")] public int DialogueId { get; init; }

    /// <summary>The progress of the quest at which the milestone is reached.</summary>
    public int Progress => GetProgress();

    public Reward Reward
    {
        get
        {
            if (_reward.Items is null && !string.IsNullOrEmpty(RewardRaw)) _reward = Parser.DeserializeObject<Reward>(RewardRaw);
            return _reward;
        }
    }

    public int GetProgress() => _progress ??= RulesVersion() == ProgressVersion ? MilestoneProgress : MilestoneCount;

    static int RulesVersion() => Definitions
        .Find<GameSettingDefinition>(setting => setting.Module == "region" && setting.Key == GameSettingKey.Version)?.Get(1) ?? 1;
}
