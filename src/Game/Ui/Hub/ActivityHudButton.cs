namespace Hollowmere.Ui;

/// <summary>
/// A button at the edge of the map that shows an activity and the time that is left for it. Visible as long as there is one.
/// </summary>
public abstract class ActivityHudButton : HudLayoutButton
{
    [Wire] Button _button = null!;
    [Wire] Image _field = null!;
    [Wire] Image _icon = null!;
    [Wire] TimedActivityTimer _timer = null!;
    [Wire] HoverHint _hint = null!;
    [Wire] GameNotificationBehaviour _notification = null!;

    DateTime _nextChange;

    public ITimedActivity? Shown { get; private set; }

    protected virtual string LogTag => GetType().Name;

    /// <summary>Returns the activities that the button follows. It is updated whenever one of them enters another phase.</summary>
    protected abstract IEnumerable<ITimedActivity> Candidates();

    protected virtual ITimedActivity? Choose(List<ITimedActivity> candidates) =>
        candidates.Find(one => one.Activity.IsValid(Context.ServerTime));

    protected virtual IEnumerable<string> Badges(List<ITimedActivity> candidates) => Shown!.Badges(Context);

    /// <summary>Called when the button shows an activity, with its badge.</summary>
    protected virtual void OnShown(GameNotificationBehaviour badge) { }

    protected abstract void OnButtonClick();

    /// <summary>Updates the button in the next frame.</summary>
    protected void OnChanged<TEvent>(TEvent e) => LookAgain();

    protected override void WhenCreated() => _button.SetOnClickListener(OnButtonClick);

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        LookAgain();
        LocalizationProvider.RegisterLanguageChangedEvent(LookAgain);
        RegisterEvent<PlayerEvents.OnPlayerLeveledUp>(OnChanged);
        RegisterEvent<EventEvents.OnEventInitialized>(OnChanged);
        RegisterEvent<EventEvents.OnEventActivated>(OnChanged);
        RegisterEvent<CompetitionEvents.OnCompetitionAdded>(OnChanged);
        RegisterEvent<CompetitionEvents.OnCompetitionActivated>(OnChanged);
        RegisterEvent<PrestigeEvents.OnPrestigeAdded>(OnChanged);
        RegisterEvent<EventHubEvents.OnSeen>(OnChanged);
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        LocalizationProvider.UnregisterLanguageChangedEvent(LookAgain);
    }

    /// <summary>Checks the time in every frame, since the server's clock can jump.</summary>
    protected override void EveryFrame()
    {
        if (Context.ServerTime >= _nextChange) UpdateState();
    }

    protected void LookAgain() => _nextChange = DateTime.MinValue;

    void UpdateState()
    {
        List<ITimedActivity> candidates = [.. Candidates()];
        _nextChange = candidates.NextChange(Context.ServerTime);
        Shown = Choose(candidates);
        Log.Debug($"Setting state to {Shown != null}.", LogTag);
        SetVisible(Shown != null);
        if (Shown == null) return;
        _hint.Key = Shown.Presentation().WindowTitleLoca ?? "";
        _field.Color = Shown.Presentation().BackgroundColor;
        Context.Assets.LoadSprite(_icon, Shown.Presentation().HudSpriteId);
        if (Shown.Presentation().ShowTimer) _timer.Init(Shown);
        else _timer.Clear();
        _notification.SetIdentifiers(Badges(candidates));
        OnShown(_notification);
    }
}

public static class EventHubEvents
{
    /// <summary>Raised when the hub has shown all current activities.</summary>
    public readonly record struct OnSeen : IEvent;
}

/// <summary>
/// Leads to the hub. Shows an activity that the player hasn't seen there yet, or else the one that ends first: events before competitions,
/// and prestige tracks last. Of several that end together, it shows a leaderboard challenge, or the one that has lasted longest.
/// </summary>
public sealed class EventHubHudButton : ActivityHudButton
{
    [Wire] GameTextNotification _textNotification = null!;

    protected override string PopupId => PopupIds.EventHub;

    protected override IEnumerable<ITimedActivity> Candidates() => Context.HasFeature(Feature.Event)
        ? [.. Context.VisibleEvents(), .. Context.OpenCompetitions(), .. Context.ValidPrestiges()]
        : [];

    protected override ITimedActivity? Choose(List<ITimedActivity> candidates)
    {
        var chosen = candidates.MinBy(one =>
            (!one.Activity.IsPlayable(Context.ServerTime), !IsNew(one), one is not EventData, one is PrestigeData, one.Activity.EndsAt,
                (one as CompetitionData)?.IsRelevantLeaderboardChallenge(Context.GameModel) != true, one.Activity.StartsAt));
        _textNotification.Init("GUI012".Translate() + "!");
        if (chosen != null && IsNew(chosen)) _textNotification.Show();
        else _textNotification.Hide();
        return chosen;
    }

    protected override IEnumerable<string> Badges(List<ITimedActivity> candidates) =>
        IsNew(Shown!) ? [] : candidates.SelectMany(one => one.Badges(Context));

    protected override void OnButtonClick() => Context.ScreenNavigator.ToEvents(IsNew(Shown!) ? Shown : null);

    /// <summary>Also prepares the event popup: it is the largest of all, and often opened with the next click.</summary>
    protected override void PreparePopups()
    {
        base.PreparePopups();
        Run(Prepare(PopupIds.Event));
    }

    bool IsNew(ITimedActivity activity) => activity.Activity.IsPlayable(Context.ServerTime) && activity switch
    {
        EventData data => !Context.Event.WasEventSeen(data.UniqueId, StorageKeys.HasSeenEventInEventHub),
        CompetitionData competition => !Context.Competitions.Seen.Contains(competition.Id),
        _ => false,
    };
}

/// <summary>
/// Leads directly to the event that the player takes part in, unless the hub's button shows it already. After the event's end, it leads to
/// the rewards and the market, until these close.
/// </summary>
public sealed class EventHudButton : ActivityHudButton
{
    [Wire] EventAnimationTarget _animationTarget = null!;

    /// <summary>
    /// The activity that the hub's button showed when this button was updated. The hub's button also changes when other activities begin or
    /// end.
    /// </summary>
    ITimedActivity? _shownByHub;

    protected override string PopupId => PopupIds.Event;
    protected override string LogTag => "Event::Button";
    EventHubHudButton? Hub => field ??= Transform.Parent!.GetInChildren<EventHubHudButton>();

    protected override IEnumerable<ITimedActivity> Candidates() =>
        Context.HasFeature(Feature.Event) ? Context.VisibleEvents().Where(static one => one.IsActivated) : [];

    protected override ITimedActivity? Choose(List<ITimedActivity> candidates)
    {
        var chosen = candidates.Where(one => one != Hub?.Shown).MinBy(one => one.Activity.HasEnded(Context.ServerTime));
        Log.Debug($"Updating state for event {(chosen as EventData)?.Id}.", LogTag);
        return chosen;
    }

    /// <summary>Also counts the prize of the event's ranking, which has a card of its own in the hub.</summary>
    protected override IEnumerable<string> Badges(List<ITimedActivity> candidates) =>
        [.. base.Badges(candidates), CompetitionNotification.Claimable(((EventData)Shown!).FindRanking(Context)?.Id)];

    /// <summary>Lets the event's points fly to the button. The badge of a fortune train has no number.</summary>
    protected override void OnShown(GameNotificationBehaviour badge)
    {
        var data = (EventData)Shown!;
        _animationTarget.Init(data.Id);
        badge.SetStyle(EventPopups.IsFortune(data) ? NotificationStyle.WithoutNumber : NotificationStyle.WithCumulativeNumber);
    }

    protected override void OnButtonClick() => Context.ScreenNavigator.NavigateToEvent((EventData)Shown!, closeAll: false);

    protected override void EveryFrame()
    {
        if (Hub?.Shown != _shownByHub) LookAgain();
        _shownByHub = Hub?.Shown;
        base.EveryFrame();
    }
}

/// <summary>Leads to the season. Shown to players who have a guild, or had one when the season began.</summary>
public sealed class SeasonHudButton : ActivityHudButton
{
    protected override string PopupId => PopupIds.Season;
    protected override string LogTag => "Season::Button";

    protected override IEnumerable<ITimedActivity> Candidates()
    {
        if (!Context.HasFeature(Feature.Seasons) || Context.GetModel<ISeasonModel>().Current is not { } season)
            return Hide("No active season found, setting state to false.");
        bool isInGuild = Context.GetModel<IGuildModel>().Current != null;
        Log.Debug($"Checking guild state for season button. IsInGuild: {isInGuild}.", LogTag);
        if (isInGuild || season.IsActivated()) return [season];
        return Hide(season.Activity.HasStarted(Context.ServerTime)
            ? "Player is not in guild and season is not activated. Setting state to false."
            : "Season hasn't started yet and player is not in guild. Setting state to false.");
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        UpdateAfter<SeasonEvents.OnSeasonActivated>("Season activated");
        UpdateAfter<SeasonEvents.OnSeasonChanged>("Season changed");
        UpdateAfter<SeasonEvents.OnPhaseChanged>("Phase changed");
        UpdateAfter<GuildEvents.OnGuildJoined>("Guild joined");
        UpdateAfter<GuildEvents.OnGuildUpdated>("Guild updated");
        UpdateAfter<GuildEvents.OnGuildLeft>("Guild left");
    }

    protected override void OnButtonClick() => Context.ScreenNavigator.NavigateToSeason();

    IEnumerable<ITimedActivity> Hide(string reason)
    {
        Log.Debug(reason, LogTag);
        return [];
    }

    void UpdateAfter<TEvent>(string what) where TEvent : IEvent => RegisterEvent<TEvent>(_ =>
    {
        Log.Debug($"{what}. Scheduling update for state.", LogTag);
        LookAgain();
    });
}

/// <summary>Leads directly to the competition that the player has entered.</summary>
public sealed class CompetitionHudButton : ActivityHudButton
{
    protected override string PopupId => PopupIds.Competition;

    protected override IEnumerable<ITimedActivity> Candidates() => Context.OpenCompetitions()
        .Where(static one => one is { EnrolledAt: not null, RelatedEventId: 0, Definition.RequiredArticleId: > 0 }).Reverse();

    protected override void OnButtonClick() => Context.ScreenNavigator.ToCompetition((CompetitionData)Shown!);
}

/// <summary>Leads to the prestige tracks of players who have come far; the one of the last level comes before any other.</summary>
public sealed class PrestigeHudButton : ActivityHudButton
{
    protected override string PopupId => PopupIds.Prestige;

    protected override IEnumerable<ITimedActivity> Candidates() =>
        Context.ValidPrestiges().OrderByDescending(static one => one.PrestigeType == PrestigeCategory.LAST_LEVEL);

    protected override void OnButtonClick() => Context.ScreenNavigator.NavigateToPrestige((PrestigeData)Shown!);
}
