namespace Hollowmere.Server;

/// <summary>What a job asks and pays.</summary>
[Table("server_job")]
sealed class JobRow : DefinitionBase
{
    [Column("job_location_id")] public int JobLocationId { get; set; }

    /// <summary>The chapter of the place's story; 0 for work that never ends.</summary>
    [Column("level")] public int Level { get; set; }

    [Column("sequence")] public int Sequence { get; set; }
    [Column("level_from")] public int LevelFrom { get; set; }
    [Column("level_to")] public int LevelTo { get; set; }
    [Column("job_type")] public int JobType { get; set; }
    [Column("article_id")] public int ArticleId { get; set; }
    [Column("amount")] public int Amount { get; set; }
    [Column("duration")] public int Duration { get; set; }
    [Column("requirements")] public string Requirements { get; set; } = "";
    [Column("reward")] public string Reward { get; set; } = "";
    [Column("bonus_reward")] public string BonusReward { get; set; } = "";
    [Column("weight")] public int Weight { get; set; }

    public Reward Pay => Parser.DeserializeObject<Reward>(Reward);

    List<JobRequirementData> Wishes => Requirements == "" ? [] : Parser.DeserializeObject<List<JobRequirementData>>(Requirements)!;

    public JobSessionData Make(JobLocationLineData line, DateTime expiresAt = default) => new()
    {
        Id = Guid.NewGuid().ToString(),
        JobLocationId = JobLocationId,
        JobType = JobType,
        Duration = Duration,
        ExpiresAt = expiresAt,
        RequiredArticle = new(ArticleId, Amount),
        Requirements = Wishes,
        Reward = Pay,
        Bonus = BonusReward == "" ? null : new() { Reward = Parser.DeserializeObject<Reward>(BonusReward) },
        JobLevel = line.Level,
        Sequence = line.Sequence,
        ConditionMultiplier = 1,
        RewardMultiplier = 1,
    };

    /// <summary>Whether a train meets the job's requirements, or would if it were stronger.</summary>
    public bool CanTake(TrainData train, GameModelContext model) => TrainRequirementsEvaluator.IsMatch(
        Wishes.FindAll(wish => wish.Type != TrainRequirement.Power), train, useBoosts: false, model);
}
