namespace Hollowmere.Models.Jobs;

/// <summary>Something that stands at a place in the world.</summary>
public interface ILocationContent
{
    int ContentCategoryId { get; }
    int LocationId { get; }
    int RegionId { get; }
    string LocaKey { get; }
    DateTime UnlocksAt { get; }
    DateTime ExpiresAt { get; }
    bool IsVisible(IGameModelContext context);
}

/// <summary>A job as lists and places show it: a delivery by train, or a contract that is paid from the warehouse.</summary>
public interface IJob : ILocationContent
{
    /// <summary>One of <see cref="JobLineCategory"/>.</summary>
    string Category { get; }

    JobLocationDefinition JobLocation { get; }

    /// <summary>When the player last collected a reward here; DateTime.MinValue if never.</summary>
    DateTime GetRewardCollectedTime(IGameModelContext context);

    void GetRequiredArticles(List<Article> result);
}

/// <summary>A place to which a train can be sent.</summary>
public interface ITripTarget : ILocationContent
{
    TimeSpan TravelDuration { get; }
    int ConditionMultiplier { get; }
    int RewardMultiplier { get; }
    int ArticleId { get; }
    TrainPurpose Purpose { get; }
    IReadOnlyList<JobRequirementData> Requirements { get; }
    bool IsTrainSuitable(TrainData train, IGameModelContext context);
}
