namespace Hollowmere.Ui;

/// <summary>One thing that a card of the hub says about its activity.</summary>
public abstract class ActivityCardModule : RefreshingView
{
    ITimedActivity? _activity;

    public void Init(ITimedActivity activity)
    {
        _activity = activity;
        Refresh();
    }

    protected sealed override void Refresh()
    {
        if (_activity != null) Show(_activity);
    }

    protected abstract void Show(ITimedActivity activity);
}

public sealed class ActivityCardVisualsModule : ActivityCardModule
{
    [Wire] ActivityPicture _picture = null!;
    [Wire] Text _activityNameText = null!;
    [Wire] Text _kindText = null!;

    /// <summary>What makes the activity special, such as the engine that can be won.</summary>
    [Wire] UiRect _tag = null!;
    [Wire] Image _tagImage = null!;

    /// <summary>For events only: the sign of their button on the map.</summary>
    [Wire] UiRect _activityIcon = null!;
    [Wire] Image _activityIconImage = null!;

    protected override void Show(ITimedActivity activity)
    {
        bool isOver = activity.Activity.HasEnded(Context.ServerTime);
        _picture.Init(activity, isOver);
        _activityIcon.SetActive(activity is EventData);
        Context.Assets.LoadSprite(_activityIconImage, activity.Presentation().HudSpriteId);
        _tag.SetActive(!string.IsNullOrEmpty(activity.Presentation().EventHubTagSpriteId));
        Context.Assets.LoadSprite(_tagImage, activity.Presentation().EventHubTagSpriteId);
        _activityIconImage.Effect = _tagImage.Effect = isOver ? UiLook.Gray : UiLook.Plain;
        _activityNameText.Value = activity.Presentation().WindowTitleLoca.Translate();
        _kindText.Value = (activity switch
        {
            EventData data => data.HasMinigame() ? "hub.minigame" : "hub.event",
            CompetitionData competition => competition.Definition.RequiredArticleId == 0 ? "hub.challenge" : "hub.competition",
            _ => "hub.prestige",
        }).Translate();
    }
}

public sealed class ActivityCardTimerModule : ActivityCardModule
{
    [Wire] CountdownBehaviour _timer = null!;

    protected override void Show(ITimedActivity activity)
    {
        if (activity.Activity.HasStarted(Context.ServerTime)) _timer.Init(activity.Activity.EndsAt, "GUI976".Translate());
        else _timer.Init(activity.Activity.StartsAt, textPrefix: "GUI439".Translate());
    }
}

/// <summary>The badge of a challenge counts for all challenges of its event, since one card leads to them all.</summary>
public sealed class ActivityCardNotificationModule : ActivityCardModule
{
    [Wire] GameNotificationBehaviour _notification = null!;

    protected override void Show(ITimedActivity activity)
    {
        IEnumerable<ITimedActivity> counted = activity is CompetitionData { RelatedEventId: > 0, Definition.RequiredArticleId: 0 } challenge
            ? Context.OpenCompetitions()
                .Where(one => one.RelatedEventId == challenge.RelatedEventId && one.IsRelevantChallenge(Context.GameModel))
            : [activity];
        _notification.SetStyle(
            EventPopups.IsFortune(activity as EventData) ? NotificationStyle.WithoutNumber : NotificationStyle.WithAggregateNumber);
        _notification.SetIdentifiers(counted.SelectMany(one => one.Badges(Context)));
    }
}

/// <summary>Shows how the player is doing: their place if they are ranked, otherwise the next reward of the track.</summary>
public sealed class ActivityCardStatusModule : ActivityCardModule
{
    [Wire] Text _labelText = null!;
    [Wire] Text _valueText = null!;
    [Wire] Image _rewardImage = null!;

    /// <summary>The icon beside a place, and if there is neither a place nor a reward.</summary>
    [Wire] Sprite _rankSprite = null!;

    protected override void WhenCreated()
    {
        RefreshOn<LeaderboardEvents.OnLeaderboardUpdated>();
        RefreshOn<MilestoneEvents.OnMilestoneProgressChanged>();
        RefreshOn<UnlockedContentEvents.OnUnlockClaimed>();
    }

    protected override void Show(ITimedActivity activity)
    {
        _rewardImage.Sprite = _rankSprite;
        var (label, value) = activity.Ranked(Context) is { Ranking.IsValid: true } competition
            ? Position(competition)
            : NextReward(activity);
        (_labelText.Value, _valueText.Value) = (label.Translate(), value);
    }

    (string, string) Position(CompetitionData competition)
    {
        bool isChallenge = competition.Definition.RequiredArticleId == 0 && competition.ContentCategory != ContentCategory.Prestige;
        if (competition.Activity.HasEnded(Context.ServerTime)) return (isChallenge ? "GUI1539" : "GUI1540", "");
        if (competition.Progress == null)
            return (isChallenge ? "GUI1537" : competition.Scope == CompetitionScope.Global ? "GLD184" : "GUI380", "");
        Context.GetModel<ILeaderboardModel>().Get(competition.Ranking);
        return (
            "GUI1541",
            "board.place_of".Translate((Context.Leaderboards.GetLocalRank(competition.Ranking) ?? competition.Progress).Position));
    }

    (string, string) NextReward(ITimedActivity activity)
    {
        var track = Context.GetModel<IMilestoneModel>().ById(activity switch
        {
            EventData data when EventPopups.IsFortune(data) => PresentDay(data),
            EventData data => data.RewardPasses.FreeId,
            PrestigeData prestige => prestige.RewardPasses.FreeId,
            _ => ((CompetitionData)activity).RelatedMilestoneId,
        });
        Context.Assets.LoadSprite(_rewardImage, activity.Presentation().HudSpriteId);
        if (activity.Activity.HasEnded(Context.ServerTime)) return (activity is CompetitionData ? "GUI1539" : "GUI976", "");
        if (track?.GetNextReward() is not { Reward: [var first, ..] } next)
            return (
                track == null ? "hub.play"
                : Context.GetModel<IMilestoneModel>().CountUnclaimed(track.Id) > 0 ? "hub.reward_waits"
                : "GUI768", "");
        Context.Assets.LoadSprite(_rewardImage, first);
        return ("hub.next", $"{track.Progress:N0}/{next.MarkAmount:N0}");
    }

    /// <summary>Returns the track of the current day: each day of a fortune train has its own.</summary>
    int PresentDay(EventData journey) => journey.Milestones.Last(day => !Context.GetModel<IMilestoneModel>().IsLocked(day, out _));
}
