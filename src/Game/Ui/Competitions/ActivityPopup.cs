namespace Hollowmere.Ui;

/// <summary>
/// The window of something on the calendar: its card at the left, its pages beside it, its time in the header. It is built anew
/// when that starts and ends, and goes when it expires.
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

    /// <summary>What the player is told when it expires before his eyes.</summary>
    protected virtual string ExpiredLocaKey => "DYN048";

    /// <summary>Those at whose changes it is built anew.</summary>
    protected virtual IEnumerable<ITimedActivity> Followed => [Subject];

    protected override object HeadLook => (base.HeadLook, _timeLeft.ExpiresAt);

    protected StandingCard Standing => _standing;

    protected override void Init() => Build(CurrentTab);

    /// <summary>On another page when this one has nothing to show any more.</summary>
    protected void Build(string? tabId)
    {
        _nextChange = Followed.NextChange(Context.ServerTime);
        Init(tabId);
        if (!HasContent(CurrentTab ?? "")) SelectTab(GetDefaultTab(), forceRefresh: true);
        Schedule(FollowTime, 1, 1);
    }

    /// <summary>Before the player's eyes: a page that stays fades as one that is left does.</summary>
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
        if (timed.Activity.HasStarted(Context.ServerTime)) _timeLeft.Init(timed.Activity.EndsAt, "GUI976".Translate());
        else _timeLeft.Init(timed.Activity.StartsAt, textPrefix: "GUI439".Translate());
    }

    /// <summary>Opening it is asking to take part.</summary>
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

    /// <summary>By the server's clock, which may leap.</summary>
    void FollowTime()
    {
        _standing.KeepFresh();
        if (Context.ServerTime < _nextChange || !Object.ActiveInTree) return;
        _nextChange = DateTime.MaxValue;
        if (Subject.Activity.HasExpired(Context.ServerTime)) OnExpired();
        else Renew();
    }
}
