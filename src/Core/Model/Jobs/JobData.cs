namespace Hollowmere.Models.Jobs;

/// <summary>
/// A job at a place: articles to deliver by train for a reward. Its stage is not stored, but follows from its times and from what has been
/// delivered.
/// </summary>
public sealed partial class JobData : IJob, ITripTarget
{
    readonly List<JobRequirementData> _requirements = [];

    public JobData(JobSessionData data, IDefinitions definitions)
    {
        TravelDuration = TimeSpan.FromSeconds(data.Duration);
        JobLocation = definitions.Get<JobLocationDefinition>(data.JobLocationId);
        JobType = definitions.Get<JobTypeDefinition>(data.JobType);
        Article = definitions.Get<ArticleDefinition>(data.RequiredArticle.Id);
        Update(data);
    }

    public JobLocationDefinition JobLocation { get; }
    public JobTypeDefinition JobType { get; }
    public ArticleDefinition Article { get; }

    /// <summary>The duration of one trip without boosts.</summary>
    public TimeSpan TravelDuration { get; }

    public string Id { get; set; } = "";
    public string UniqueId { get; set; } = "";
    public Article RequiredArticle { get; set; }
    public Reward Reward { get; set; }
    public BonusReward? Bonus { get; set; }

    /// <summary>How much has been delivered.</summary>
    public int Progress { get; set; }

    public int ConditionMultiplier { get; set; }
    public int RewardMultiplier { get; set; }
    public DateTime UnlocksAt { get; set; }

    /// <summary>
    /// DateTime.MinValue if the job does not end. Once finished, a job of an event lasts as long as the event is visible.
    /// </summary>
    public DateTime ExpiresAt { get; set; }

    public DateTime CompletedAt { get; set; }
    public DateTime CollectableFrom { get; set; }

    /// <summary>The job's position on its location's line, as the server sent it.</summary>
    public int JobLevel { get; private set; }

    public int Sequence { get; private set; }

    public string Category => JobLineCategory.Job;
    public int JobLocationId => JobLocation.Id;
    public int ArticleId => RequiredArticle.Id;
    public int LocationId => JobLocation.LocationId;
    public int RegionId => JobLocation.RegionId;
    public string LocaKey => JobLocation.NameLocaKey;
    public int ContentCategoryId => JobLocation.Region?.ContentCategoryId ?? 0;
    public TrainPurpose Purpose => TrainPurpose.Job;
    public IReadOnlyList<JobRequirementData> Requirements => _requirements;

    /// <summary>Copies everything except the place, the type and the travel duration, which never change.</summary>
    public void Update(JobSessionData data)
    {
        _requirements.Clear();
        foreach (var requirement in data.Requirements)
            if (TrainRequirement.KnownRequirements.Contains(requirement.Type!)) _requirements.Add(requirement.Clone());
        Id = UniqueId = data.Id;
        (RewardMultiplier, ConditionMultiplier) = (data.RewardMultiplier, data.ConditionMultiplier);
        (RequiredArticle, Progress) = (data.RequiredArticle, data.CurrentArticleAmount);
        (UnlocksAt, ExpiresAt) = (data.UnlocksAt, data.ExpiresAt);
        (CompletedAt, CollectableFrom) = (data.CompletedAt, data.CollectableFrom);
        (Reward, Bonus) = (data.Reward, data.Bonus?.Clone());
        (JobLevel, Sequence) = (data.JobLevel, data.Sequence);
    }

    public JobSessionData Export() => new()
    {
        Id = Id,
        JobLocationId = JobLocationId,
        JobType = JobType.Id,
        Duration = (int)TravelDuration.TotalSeconds,
        RequiredArticle = RequiredArticle,
        UnlocksAt = UnlocksAt,
        ExpiresAt = ExpiresAt,
        Requirements = _requirements.ConvertAll(requirement => requirement.Clone()),
        Reward = Reward,
        Bonus = Bonus?.Clone(),
        CurrentArticleAmount = Progress,
        CompletedAt = CompletedAt,
        CollectableFrom = CollectableFrom,
        JobLevel = JobLevel,
        Sequence = Sequence,
        ConditionMultiplier = ConditionMultiplier,
        RewardMultiplier = RewardMultiplier
    };

    public bool IsVisible(IGameModelContext context) =>
        !HasExpired(context)
        && (JobLocation.UnlockedBy.Count == 0
            || context.GetReadOnly<IUnlockedContentModel>().AreClaimed(JobLocation.UnlockedBy, out _));

    public bool IsTrainSuitable(TrainData train, IGameModelContext context) =>
        UnlocksAt < context.ServerTime && TrainRequirementsEvaluator.IsMatch(Requirements, train, useBoosts: true, context);

    public DateTime GetRewardCollectedTime(IGameModelContext context) =>
        context.Environment.Client?.JobHistory.GetJobRewardCollectedTimeOnLocation(JobLocationId) ?? DateTime.MinValue;

    public void GetRequiredArticles(List<Article> result) => result.Add(RequiredArticle);

    public JobLocationLineData? GetLine(IGameModelContext context) => context.GetReadOnly<IJobLocationModel>().GetLine(JobLocationId);

    public override string ToString() => $"jobLocation={JobLocationId} unlockTime={UnlocksAt}";
}
