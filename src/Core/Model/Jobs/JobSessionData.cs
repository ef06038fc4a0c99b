namespace Hollowmere.Models.Jobs;

public sealed class JobsSessionData
{
    public List<JobSessionData> Jobs { get; set; } = [];
    public DateTime NextReplaceAt { get; set; }
    public DateTime NextVideoReplaceAt { get; set; }
}

/// <summary>A job on the wire and in a guild's documents.</summary>
[MappedData]
public sealed class JobSessionData
{
    public string Id { get; set; } = "";
    public int JobLocationId { get; set; }
    public int JobType { get; set; }

    /// <summary>The duration of a trip, in seconds.</summary>
    public int Duration { get; set; }

    public Article RequiredArticle { get; set; }
    public DateTime UnlocksAt { get; set; }

    /// <summary>DateTime.MinValue if the job does not end.</summary>
    public DateTime ExpiresAt { get; set; }

    public List<JobRequirementData> Requirements { get; set; } = [];
    public Reward Reward { get; set; }
    public BonusReward? Bonus { get; set; }

    /// <summary>What has been delivered so far.</summary>
    public int CurrentArticleAmount { get; set; }

    [MappedValue("FinishedAt")] public DateTime CompletedAt { get; set; }
    [MappedValue("CompletableFrom")] public DateTime CollectableFrom { get; set; }

    /// <summary>Where the job stands on its location's line.</summary>
    public int JobLevel { get; set; }

    public int Sequence { get; set; }
    public int ConditionMultiplier { get; set; }
    public int RewardMultiplier { get; set; }

    public JobSessionData Clone() => (JobSessionData)MemberwiseClone();
    public override string ToString() => $"id={Id} jobLocation={JobLocationId}";
}

/// <summary>The additional reward of a job that is finished in time.</summary>
[MappedData]
public sealed class BonusReward
{
    /// <summary>DateTime.MinValue until the timer is started.</summary>
    public DateTime ExpiresAt { get; set; }

    public Reward Reward { get; set; }

    public BonusReward Clone() => (BonusReward)MemberwiseClone();
}
