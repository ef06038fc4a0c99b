namespace Hollowmere.Models.Destinations;

/// <summary>A place to which the player sends trains again and again.</summary>
public sealed class DestinationData : ITripTarget
{
    List<int>? _preferredTrains;

    public DestinationData(DestinationSessionData data, DestinationDefinition definition, LocationDefinition location)
    {
        Definition = definition;
        Location = location;
        Level = data.Level;
        LevelDefinition = definition.GetLevelDefinition(data.Level)!;
        UnlocksAt = data.UnlocksAt;
        ExpiresAt = data.ExpiresAt;
        Multiplier = data.Multiplier;
        TrainLimit = data.TrainLimitCount;
        TrainLimitRefreshesAt = data.TrainLimitRefreshesAt;
        if (data.PreferredTrains is { Length: > 0 } trains) _preferredTrains = [.. trains];
    }

    public DestinationDefinition Definition { get; }
    public LocationDefinition Location { get; }
    public DestinationLevelDefinition LevelDefinition { get; private set; }
    public int Level { get; private set; }

    /// <summary>What rewards have added to the level's multiplier.</summary>
    public int Multiplier { get; private set; }

    /// <summary>
    /// The trains that are left in the current or the last refresh window. <see cref="GetTrainLimitCount"/> takes the time into account.
    /// </summary>
    public int TrainLimit { get; private set; }

    public DateTime TrainLimitRefreshesAt { get; private set; }
    public IReadOnlyList<int>? PreferredTrains => _preferredTrains;

    /// <summary>Whether the destination is saved. False if it was only created by a lookup.</summary>
    public bool IsStored { get; set; }

    public TimeSpan TravelDuration => TimeSpan.FromSeconds(LevelDefinition.TravelDuration);
    public int ConditionMultiplier => LevelDefinition.Multiplier + Multiplier;
    public int RewardMultiplier => ConditionMultiplier;
    public int ArticleId => Definition.ArticleId;
    public TrainPurpose Purpose => ArticleId == Articles.Gold ? TrainPurpose.People : TrainPurpose.Cargo;
    public IReadOnlyList<JobRequirementData> Requirements => Definition.Requirements;
    public int ContentCategoryId => Definition.Region?.ContentCategoryId ?? 0;
    public int LocationId => Location.Id;
    public int RegionId => Location.RegionId;
    public string LocaKey => Definition.NameLocaKey;

    /// <summary><see cref="DateTime.MinValue"/> if the destination is always unlocked.</summary>
    public DateTime UnlocksAt { get; }

    /// <summary><see cref="DateTime.MinValue"/> if the destination never expires.</summary>
    public DateTime ExpiresAt { get; }

    /// <summary>Whether the destination exists only for a limited time.</summary>
    public bool IsTemporary => ExpiresAt != DateTime.MinValue;

    public bool IsFinished(DateTime time) => IsTemporary && ExpiresAt < time;

    public bool IsVisible(IGameModelContext context)
    {
        var unlocks = context.GetReadOnly<IUnlockedContentModel>();
        if (Definition.HasCustomUnlock && !unlocks.IsClaimed(Definition.UnlockedBy, out _)) return false;
        if (!context.IsWanted(Definition.Article)) return false;
        return UnlocksAt < context.ServerTime && !IsFinished(context.ServerTime);
    }

    /// <summary>The main game's destinations take only trains of their own region.</summary>
    public bool IsTrainSuitable(TrainData train, IGameModelContext context)
    {
        int home = train.Region == 0 ? train.Definition.Region : train.Region;
        if (Definition.Region is { ContentCategoryId: ContentCategory.Regular } region && region.Ordering != home) return false;
        return TrainRequirementsEvaluator.IsMatch(Requirements, train, useBoosts: true, context);
    }

    public bool IsTrainLimited() => Definition.TrainLimit != -1;

    /// <summary>Trains that may still be sent. The count is full again once the window is over.</summary>
    public int GetTrainLimitCount(DateTime time) => TrainLimitRefreshesAt < time ? Definition.TrainLimit : TrainLimit;

    public bool IsTrainLimitReached(DateTime time) => IsTrainLimited() && GetTrainLimitCount(time) == 0;
    public DateTime GetTrainLimitRefreshTime() => TrainLimitRefreshesAt;

    /// <summary>Negative once the window is over.</summary>
    public TimeSpan GetTimeUntilTrainLimitRefresh(DateTime time) => TrainLimitRefreshesAt - time;

    /// <summary>Returns the share of the window that has passed if no train may be sent, otherwise 1.</summary>
    public float GetTrainLimitNormalizedProgress(DateTime currentTime)
    {
        if (!IsTrainLimitReached(currentTime) || LevelDefinition.RefreshTime <= 0) return 1;
        var window = TimeSpan.FromSeconds(LevelDefinition.RefreshTime);
        return (float)((currentTime - (TrainLimitRefreshesAt - window)) / window);
    }

    /// <summary>Counts a train that leaves now. The first one opens the window.</summary>
    public void CountTrain(DateTime time)
    {
        if (!IsTrainLimited()) return;
        TrainLimit = GetTrainLimitCount(time);
        if (TrainLimit == Definition.TrainLimit) TrainLimitRefreshesAt = time.AddSeconds(LevelDefinition.RefreshTime);
        TrainLimit--;
    }

    public void SetMultiplier(int multiplier) => Multiplier = multiplier;
    public void SetPreferredTrains(IEnumerable<int> trains) => _preferredTrains = [.. trains];
    public void RemovePreferredTrain(int train) => _preferredTrains?.Remove(train);
    public void SetLevel(DestinationLevelDefinition definition) => (LevelDefinition, Level) = (definition, definition.Level);

    public override string ToString() => $"destination={Definition.Id}";

    public DestinationSessionData Export() => new()
    {
        DefinitionId = Definition.Id,
        LocationId = Location.Id,
        Level = Level,
        UnlocksAt = UnlocksAt,
        ExpiresAt = ExpiresAt,
        TrainLimitCount = TrainLimit,
        TrainLimitRefreshesAt = TrainLimitRefreshesAt,
        Multiplier = Multiplier,
        PreferredTrains = _preferredTrains is { Count: > 0 } ? [.. _preferredTrains] : null
    };
}
