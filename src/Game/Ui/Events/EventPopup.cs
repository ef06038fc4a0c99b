namespace Hollowmere.Ui;

/// <param name="InitialTab">The page to show; null lets the popup choose.</param>
/// <param name="OnClose">Called once, when the popup closes.</param>
/// <param name="ForceShowPassOffer">Begins with the offer of the event's pass.</param>
[PopupData(PopupIds.Event)]
public readonly record struct EventParameters(EventData Data, string? InitialTab, Action? OnClose, bool ForceShowPassOffer = false);

/// <summary>The window of one event: all its parts as pages. It follows the event from before its start until it has expired.</summary>
public sealed partial class EventPopup : TabbedPopup<EventParameters>
{
    const int AdventureTickets = 210;
    const float NoticeTime = 3.5f;

    [Wire] EventFrame _frame = null!;
    [Wire] ArticlePanel _points = null!;
    [Wire] CountdownBehaviour _timeLeft = null!;
    [Wire] Button _shopButton = null!;
    [Wire] EventPopupGlobalInfoButtonBehaviour _help = null!;
    [Wire] UiRect _pages = null!;

    TimedActivityStatus _status;

    public override string FaderCategory => "";
    public EventData Event => Parameters.Data;
    public Action? OnCloseAction => Parameters.OnClose;
    public EventFrame Frame => _frame;
    public ArticlePanel Points => _points;
    protected override object HeadLook => (base.HeadLook, _help.Object.Active);

    public bool JoinRequired() => Context.GetModel<IEventModel>().JoinRequired(Event.Id);

    /// <summary>Rebuilds the popup, on the page that it chooses itself.</summary>
    public void Refresh() => UpdateSelf(Parameters with { InitialTab = null });

    public void OnReopen(string? tabId)
    {
        if (tabId != null && Object.ActiveInTree) UpdateSelf(Parameters with { InitialTab = tabId });
    }

    /// <summary>Shows a page and remembers it, so that the popup is still on it after another one has covered it.</summary>
    public override void SelectTab(string? tabId)
    {
        Parameters = Parameters with { InitialTab = tabId, ForceShowPassOffer = false };
        if (tabId == EventTabs.Info) CheckBoostActivated();
        base.SelectTab(tabId);
    }

    protected override void Init()
    {
        Context.Event.ShowEvent(Event.Id);
        if (Event.Activity.HasStarted(Context.ServerTime)) Context.Event.SaveSeenEvent(Event.UniqueId, StorageKeys.HasSeenEventStarted);
        _status = Event.GetStatus(Context.ServerTime);
        _frame.Init(Event);
        Init(Parameters.InitialTab);
        if (!HasContent(CurrentTab ?? "")) SelectTab(FrontPage(), forceRefresh: true);
        Parameters = Parameters with { InitialTab = CurrentTab };
        InitPills();
        ScheduleEachSecond(FollowEvent);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        RegisterEvent<EventEvents.OnEventActivated>(OnEventActivated);
        RegisterEvent<CompetitionEvents.OnCompetitionAdded>(OnCompetitionAdded);
    }

    protected override void OnClose()
    {
        base.OnClose();
        Context.Event.HideEvent();
        OnCloseAction?.Invoke();
    }

    protected override void InitTabs()
    {
        base.InitTabs();
        _pages.SetActive(!JoinRequired());
    }

    protected override void InitTab(PopupTab tab)
    {
        if (tab is MilestonesTab track) track.Init(PassParameters());
        else (tab as IEventTab)?.Init(Event);
    }

    protected override void InitHeader(PopupTab tab)
    {
        if (tab.GetHeaderText() != "") base.InitHeader(tab);
        else _frame.Init(Event);
        _help.InfoButtonType = GetInfoId(tab) != 0 ? InfoCategory.None : tab.TabId switch
        {
            EventTabs.Info => InfoCategory.Info,
            EventTabs.Rewards => InfoCategory.EventPass,
            EventTabs.Market => InfoCategory.Shop,
            EventTabs.CommunityRounds => InfoCategory.GlobalTeams,
            EventTabs.Contributions => InfoCategory.GlobalContribution,
            _ => InfoCategory.None,
        };
        _help.TitleLoca = tab.ButtonTextLocaKey;
        _help.Init(Event.PresentationData);
    }

    protected override int GetInfoId(PopupTab tab) => Event.PresentationData.GetInfo(tab.TabId);

    MilestonesTabParameters PassParameters()
    {
        if (!Event.Activity.HasStarted(Context.ServerTime)) return MilestonesTabParameters.CreateEmpty(Event.PresentationData);
        var milestones = Context.GetModel<IMilestoneModel>();
        return new(milestones.ById(Event.RewardPasses.PremiumId), milestones.ById(Event.RewardPasses.FreeId), Event.PresentationData,
            new(Context, () => OnReopen(EventTabs.Rewards)), Event, Parameters.ForceShowPassOffer);
    }

    /// <summary>Tells the player, once, which boosts have begun with the event.</summary>
    void CheckBoostActivated()
    {
        var boosts = Event.Definition.ActivationReward.Where(static item => item.Id is ItemCategory.Boost or ItemCategory.EventBoost)
            .ToList();
        if (boosts.Count == 0 || !Event.IsActivated || !Event.Activity.IsPlayable(Context.ServerTime)
            || Context.Event.WasEventSeen(Event.UniqueId, StorageKeys.HasSeenEventBoostActivated)) return;
        Context.Event.SaveSeenEvent(Event.UniqueId, StorageKeys.HasSeenEventBoostActivated);
        Context.Popups.Open(new BoostActivatedParameters(boosts, Event.UniqueId));
    }

    void InitPills()
    {
        var (activity, now) = (Event.Activity, Context.ServerTime);
        _points.SetActive(activity.HasStarted(now) && Event.PresentationData.ArticleId != 0);
        if (Event.PresentationData.ArticleId != 0) _points.Init(Event.PresentationData.ArticleId);
        _timeLeft.Init(activity, "GUI976".Translate(), startsInKey: "GUI207");
        _shopButton.SetActive(Event.HasMinigame() && HasOffers() && !HasContent(EventTabs.Shop));
        _shopButton.SetOnClickListener(() =>
            Context.ScreenNavigator.ToShop(ContentCategory.Event, AdventureTickets, Event.Id, null, closeAll: false, openTurntable: false));
    }

    bool HasOffers()
    {
        using var lease = ListPool<SpecialOfferData>.Get(out var offers);
        Context.GetModel<IShopModel>().GetAvailableSpecialOffers(offers, Context.ServerTime);
        return offers.Exists(offer => offer.Definition.EventId == Event.Id && !offer.Metadata.IsRewardPass);
    }

    /// <summary>
    /// Closes the popup when the event is over, and refreshes it when the event enters another phase. That is checked every second, since
    /// the server's clock can jump. An event in which the player took no part is gone as soon as it ends.
    /// </summary>
    void FollowEvent()
    {
        var status = Event.GetStatus(Context.ServerTime);
        if (!Object.ActiveInTree) return;
        if (Context.GetModel<IEventModel>().Get(Event.Id) == null || status == TimedActivityStatus.Expired)
        {
            Unschedule(FollowEvent);
            Context.Notifications.ShowTranslated("DYN049", NoticeTime);
            CloseSelf();
        }
        else if (status != _status) OnReopen(CurrentTab);
    }

    /// <summary>Refreshes the page: the event has its contracts and its hunt from now on.</summary>
    void OnEventActivated(EventEvents.OnEventActivated e)
    {
        if (e.EventId == Event.Id) OnReopen(CurrentTab);
    }

    /// <summary>
    /// Adds the page of the event's ranking, which arrives some seconds after the start. The open page stays as it is, since the player may
    /// just be using it.
    /// </summary>
    void OnCompetitionAdded(CompetitionEvents.OnCompetitionAdded e)
    {
        if (e.Id == Event.FindRanking(Context)?.Id) InitClosedTab(LeaderboardTab.GlobalCompetition);
    }
}
