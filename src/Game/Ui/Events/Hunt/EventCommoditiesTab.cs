namespace Hollowmere.Ui;

/// <summary>Shows the commodities that the player has found for the hunt to carry: a card for each copy.</summary>
public sealed class EventCommoditiesTab : HuntTab
{
    /// <summary>Whether only commodities that aren't on board are shown, each with the button that takes it there.</summary>
    [Wire] bool _initAsAssignable;

    [Wire] UiRect _commoditiesParent = null!;
    [Wire] ListAnimatorBehaviour _animator = null!;
    [Wire] CommodityView _commodityPrefab = null!;
    [Wire] Text _commoditiesWaitingText = null!;
    [Wire] UiRect _emptyHolder = null!;
    [Wire] Text _noCommoditiesText = null!;
    [Wire] Button _expeditionButton = null!, _jobsButton = null!;

    public override void Init(EventData data)
    {
        base.Init(data);
        InitTabButton(Hunt?.Definition.CommodityTab);
    }

    /// <summary>After the event's end, the page only remains for a hunt that is on its way, or to show what was left behind.</summary>
    public override bool HasContent() => Hunt is { } hunt
        && (hunt.IsActive() || Event.Activity.IsPlayable(Context.ServerTime) || Commodities.Any(static one => one.HasAny));

    protected override void OnShow()
    {
        var (hunt, isPlayable) = (Hunt!, Event.Activity.IsPlayable(Context.ServerTime));
        Context.Pool.ReturnChildren(_commodityPrefab, _commoditiesParent);
        bool hasAny = false, canTravel = isPlayable || hunt.IsActive();
        foreach (var commodity in Commodities)
        {
            int onBoard = _initAsAssignable ? 0 : commodity.AssignedCount;
            for (int i = 0; i < onBoard + commodity.AcquiredCount; i++, hasAny = true)
                Context.Pool.Retrieve(_commodityPrefab, _commoditiesParent)!.Init(hunt.Id, commodity, _initAsAssignable, i < onBoard);
        }
        _commoditiesWaitingText.Value = hasAny && canTravel ? hunt.Definition.CommoditiesHelpLocaKey.Translate() : "";
        _noCommoditiesText.Value = hunt.Definition.NoCommoditiesLocaKey.Translate();
        _emptyHolder.SetActive(!hasAny);
        _jobsButton.SetActive(isPlayable);
        _jobsButton.SetOnClickListener(() => Context.ScreenNavigator.ToEventRegion(Event));
        _expeditionButton.SetActive(!_initAsAssignable && canTravel && (hasAny || hunt.IsActive()));
        _expeditionButton.SetOnClickListener(() => Popup.SelectTab(hunt.IsActive() ? EventTabs.TreasureHunt : EventTabs.CommoditySlots));
        if (IsOpening) _animator.FadeIn();
        ShowAgainOn<ICommodityEvent>();
    }
}

[PopupData(PopupIds.CommoditySelection)]
public sealed record CommoditySelectionParameters(int TreasureHuntId);

/// <summary>The choice of what goes into an empty slot.</summary>
public sealed class CommoditySelectionPopup : MerrowPopup<CommoditySelectionParameters>
{
    [Wire] Text _title = null!;
    [Wire] EventCommoditiesTab _commoditiesTab = null!;

    protected override void Init()
    {
        _title.Value = Context.Definitions.Get<TreasureHuntDefinition>(Parameters.TreasureHuntId).AvailableCommoditiesLocaKey.Translate();
        _commoditiesTab.Init(Context.GetModel<IEventModel>().GetByTreasureHuntId(Parameters.TreasureHuntId)!);
        _commoditiesTab.Show();
        RegisterEvent<CommodityEvents.OnCommodityAssigned>(_ => CloseSelf());
    }

    protected override void OnClose()
    {
        base.OnClose();
        _commoditiesTab.Hide();
    }
}
