namespace Hollowmere.Ui;

/// <summary>A place of a quest map as it stands for the player now.</summary>
public sealed class QuestSpot
{
    readonly PresentationContext _context;

    public QuestSpot(SpotData spot, QuestSpotContent content, PresentationContext context)
    {
        (Spot, Content, _context) = (spot, content, context);
        Progress = context.QuestMap.GetMapProgress(MapId)?.GetValueOrDefault(spot.Id) ?? default;
        IsUnlocked = content.IsUnlocked(spot, context.GameModel, Progress.AreInputsFinished, out var availableFrom) || Progress.IsFinished;
        OpensAt = availableFrom > context.ServerTime ? availableFrom : null;
    }

    public SpotData Spot { get; }
    public QuestSpotContent Content { get; }
    public QuestSpotProgressData Progress { get; }
    public bool IsUnlocked { get; }

    /// <summary>When the place opens; null once that time has come.</summary>
    public DateTime? OpensAt { get; }

    public string MapId => Spot.Map.Definition.Id;
    public bool IsSecret => !IsUnlocked && Spot.Definition.HasHiddenContent;
    public bool IsClaimable => Progress.IsFinished && !Spot.IsResolved && !Content.Reward.IsEmpty();
    public string SpriteId => IsSecret
        ? QuestSpotConsts.SecretSpriteId
        : Place(Content.JobLocationIds[0])?.GetSkinSpriteId(_context.GameModel) ?? Spot.Definition.PreviewSpriteId;
    public string Name => (IsSecret ? "GUI1100" : Spot.Definition.NameLocaKey ?? Place(Content.JobLocationIds[0])?.NameLocaKey).Translate();

    /// <summary>Where the work goes on: the first place that is not finished, else the last.</summary>
    public JobLocationDefinition? NextPlace => Place(Content.JobLocationIds.FirstOrDefault(
        id => _context.GetModel<IRegionModel>().GetQuest(id) is not { IsFinished: true }, Content.JobLocationIds[^1]));

    /// <summary>
    /// Whether the player has a job there. An unlocked place may have none, since the next job can require a higher level than the place
    /// itself. A job that has yet to be revealed counts.
    /// </summary>
    public bool HasWork
    {
        get
        {
            if (!IsUnlocked || Progress.IsFinished || NextPlace is not { } place) return false;
            using var loan = ListPool<JobData>.Get(out var jobs);
            _context.GetModel<IJobModel>().GetJobs(jobs, job => job.JobLocationId == place.Id);
            return jobs.Count > 0;
        }
    }

    public bool NeedsLevel => _context.GetModel<IPlayerModel>().Level < Spot.Definition.LevelFrom;

    /// <summary>The reason why the place is locked, unless it is only a matter of time.</summary>
    public string Obstacle => NeedsLevel
        ? "GUI011".Translate(Spot.Definition.LevelFrom)
        : (IsSecret ? "quest_map.explore" : "GUI166").Translate();

    /// <summary>Returns null for a spot without a quest.</summary>
    public static QuestSpot? Of(SpotData? spot, PresentationContext context) =>
        spot?.Content is QuestSpotContent { JobLocationIds.Count: > 0 } content ? new(spot, content, context) : null;

    /// <summary>Shows the rarest item of the reward: a train or a container, else the last item.</summary>
    public void ShowReward(Image image)
    {
        var best = Content.Reward.FirstOrDefault(static item => item.Id != ItemCategory.Article, Content.Reward.LastOrDefault());
        image.SetActive(IsSecret || !Content.Reward.IsEmpty());
        if (IsSecret) _context.Assets.LoadSprite(image, QuestSpotConsts.UnknownRewardSpriteId);
        else if (!Content.Reward.IsEmpty()) _context.Assets.LoadSpriteOrDefault(image, Spot.Definition.PresentationSpriteId, best);
    }

    JobLocationDefinition? Place(int id) => _context.Definitions.Find<JobLocationDefinition>(id);
}

public static class QuestSpotConsts
{
    public const string SecretSpriteId = "spot_hidden", UnknownRewardSpriteId = "unknown_reward";
}
