namespace Hollowmere.Ui;

/// <summary>
/// The popup of an activity on the calendar: its card at the left, its pages beside that, its remaining time in the header. It is rebuilt
/// when the activity starts and ends, and closes when it expires.
/// </summary>
public abstract class ActivityPopup<TData> : TabbedPopup<TData>
{
    const float NoticeTime = 3.5f;

    [Wire] EventFrame _frame = null!;
    [Wire] CountdownBehaviour _timeLeft = null!;
    [Wire] StandingCard _standing = null!;

    DateTime _nextChange;

    public override string FaderCategory => "";

    protected abstract ITimedActivity Subject { get; }

    /// <summary>The key of the message if the activity expires while the popup is open.</summary>
    protected virtual string ExpiredLocaKey => "DYN048";

    /// <summary>The activities whose start and end rebuild the popup.</summary>
    protected virtual IEnumerable<ITimedActivity> Followed => [Subject];

    protected override object HeadLook => (base.HeadLook, _timeLeft.ExpiresAt);

    protected StandingCard Standing => _standing;
    protected CountdownBehaviour TimeLeft => _timeLeft;

    protected override void Init() => Build(CurrentTab);

    /// <summary>Rebuilds the popup, on another page if this one has nothing to show any more.</summary>
    protected void Build(string? tabId)
    {
        Init(tabId);
        if (!HasContent(CurrentTab ?? "")) SelectTab(GetDefaultTab(), forceRefresh: true);
        var now = Context.ServerTime;
        _nextChange = Subject.Activity.HasExpired(now) ? now : Followed.NextChange(now);  // it may have expired below another popup
        Schedule(FollowTime, 1, 1);
    }

    /// <summary>
    /// Rebuilds the popup while the player looks at it. If the page stays the same, it fades like a page that is changed.
    /// </summary>
    protected void Renew()
    {
        string? before = CurrentTab;
        Init();
        if (CurrentTab == before) Tabs.FirstOrDefault(static tab => tab.IsVisible)?.Group.CrossFade();
    }

    protected override void InitHeader(PopupTab tab)
    {
        ShowHeader(Subject, Subject);
        _standing.Init(Subject);
    }

    protected void ShowHeader(ITimedActivity named, ITimedActivity timed)
    {
        _frame.Init(named.Presentation());
        if (named is CompetitionData competition) _frame.AppendDebugId($"{competition.Id}, {competition.PresentationData.Id}");
        _timeLeft.Init(timed.Activity, "GUI976".Translate());
    }

    /// <summary>Takes part in the competition, which players do by opening the popup, and marks it as read.</summary>
    protected void Join(CompetitionData? competition)
    {
        if (competition != null) Context.Competitions.Join(competition.Id);
        Context.Competitions.MarkRead(competition?.Id);
    }

    protected virtual void OnExpired()
    {
        Context.Notifications.Show(ExpiredLocaKey.Translate(), NoticeTime);
        CloseSelf();
    }

    /// <summary>Compares with the server's clock each second instead of scheduling the changes, since that clock may jump.</summary>
    void FollowTime()
    {
        _standing.KeepUpdated();
        if (Context.ServerTime < _nextChange || !Object.ActiveInTree) return;
        _nextChange = DateTime.MaxValue;
        if (Subject.Activity.HasExpired(Context.ServerTime)) OnExpired();
        else Renew();
    }
}
