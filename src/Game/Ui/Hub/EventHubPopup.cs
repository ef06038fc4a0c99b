namespace Hollowmere.Ui;

/// <param name="First">The activity whose card is in sight at first; null for the first one with a badge.</param>
[PopupData(PopupIds.EventHub)]
public readonly record struct EventHubParameters(ITimedActivity? First);

/// <summary>All that is on or announced, in one row: events with what belongs to them, competitions, prestige.</summary>
public sealed class EventHubPopup : MerrowPopup<EventHubParameters>
{
    [Wire] ActivityGroup _activityGroupPrefab = null!;
    [Wire] ScrollView _scrollRect = null!;
    [Wire] UiRect _content = null!;
    [Wire] CanvasGroup _cards = null!;
    [Wire] CrossFader _before = null!;
    [Wire] UiRect _emptyHolder = null!;
    [Wire] Button _nextButton = null!;
    [Wire] CanvasGroup _nextFade = null!;

    /// <summary>How far a click on the arrow scrolls, in steps of the mouse wheel.</summary>
    [Wire] float _arrowSteps = 6;

    DateTime _nextChange;

    public override string FaderCategory => "";

    protected override void OnOpen()
    {
        base.OnOpen();
        List<ActivityCard> cards = [];
        GetAllInChildren(cards);
        foreach (var (index, card) in cards.Index()) card.FadeIn(index);
        var shown = cards.Find(card => card.TimedActivity == Parameters.First) ?? cards.Find(card => card.TimedActivity!.HasBadge(Context));
        if (shown != null) ScrollTo(shown);
        _nextButton.SetOnClickListener(() => _scrollRect.Step(new(_arrowSteps, 0)));
        RegisterEvent<EventEvents.OnEventInitialized>(OnChanged);
        RegisterEvent<EventEvents.OnEventActivated>(OnChanged);
        RegisterEvent<CompetitionEvents.OnCompetitionAdded>(OnChanged);
        RegisterEvent<PrestigeEvents.OnPrestigeAdded>(OnChanged);
    }

    protected override void Init()
    {
        var (events, competitions) = (Context.VisibleEvents(), Context.OpenCompetitions());
        bool IsShown(int eventId) => events.Exists(data => data.Id == eventId);
        List<PrestigeData> prestiges = [.. Context.ValidPrestiges()];
        Context.Pool.ReturnChildren(_activityGroupPrefab, _content);
        foreach (var data in events.Where(data => !data.Definition.RelevantEventIds.Any(IsShown))) AddGroup().InitEventGroup(data);
        foreach (var competition in competitions.Where(one => !IsShown(one.RelatedEventId))) AddGroup().InitCompetitionGroup(competition);
        foreach (var prestige in prestiges) AddGroup().InitPrestigeGroup(prestige);
        _emptyHolder.SetActive(_content.Count == 0);
        _nextChange = events.Concat<ITimedActivity>(competitions).Concat(prestiges).NextChange(Context.ServerTime);
        MarkSeenEventsAndCompetitions(events, competitions);
    }

    protected override void OnUpdate()
    {
        FollowTime();
        _nextFade.FollowHidden(_content.Size.X + _content.AnchoredPosition.X - _scrollRect.Viewport.Size.X, _nextButton);
    }

    void ScrollTo(ActivityCard card)
    {
        Layout.Rebuild(Object.Rect!);
        if (!_scrollRect.Shows(card.Object.Rect!)) _scrollRect.BeginWith([card.Object.Rect!], 0);
    }

    ActivityGroup AddGroup() => Context.Pool.Retrieve(_activityGroupPrefab, _content)!;

    void MarkSeenEventsAndCompetitions(List<EventData> events, List<CompetitionData> competitions)
    {
        bool IsPlayable(ITimedActivity one) => one.Activity.IsPlayable(Context.ServerTime);
        Context.Event.SaveSeenEvents(events.FindAll(IsPlayable).Select(static data => data.UniqueId), StorageKeys.HasSeenEventInEventHub);
        Context.Competitions.MarkSeen(competitions.FindAll(IsPlayable).Select(static one => one.Id));
        TriggerEventAsync(new EventHubEvents.OnSeen());
    }

    void OnChanged<TEvent>(TEvent e) => _nextChange = DateTime.MinValue;

    /// <summary>
    /// Rebuilds the cards when an activity enters another phase. The time is checked in every frame, since the server's clock can jump. Not
    /// done while a button is pressed: the new cards would lose the click.
    /// </summary>
    void FollowTime()
    {
        if (Context.ServerTime < _nextChange || Pointer.Down || Pointer.Ended) return;
        _before.Replace(_cards);
        Init();
    }
}
