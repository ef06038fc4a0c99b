namespace Hollowmere.Ui;

/// <summary>Lets the player choose what a hunt takes on board. When the hunt has left, the map takes this page's place.</summary>
public sealed class EventCommoditySlotsTab : HuntTab
{
    [Wire] UiRect _slotsParent = null!;
    [Wire] CommoditySlotView _slotPrefab = null!;
    [Wire] ButtonBehaviour _departureButton = null!;
    [Wire] ArticlePanel _moves = null!;
    [Wire] Text _helpText = null!;

    /// <summary>Says how the player gets the article with which moves are paid.</summary>
    [Wire] Text _movesText = null!;

    public override void Init(EventData data)
    {
        base.Init(data);
        InitTabButton(Hunt?.Definition.MapTab);
    }

    public override bool HasContent() => Hunt?.IsActive() == false && Event.Activity.IsPlayable(Context.ServerTime);

    protected override void OnShow()
    {
        var (hunt, onBoard) = (Hunt!, OnBoard.ToList());
        Context.Pool.ReturnChildren(_slotPrefab, _slotsParent);
        foreach (var (index, slot) in hunt.Definition.Slots.OrderByDescending(slot => hunt.Slots.Contains(slot.Slot)).Index())
            Context.Pool.Retrieve(_slotPrefab, _slotsParent)!.Init(onBoard.ElementAtOrDefault(index), slot);
        _moves.Init(hunt.Definition.Price.Id);
        _movesText.Value = Context.Definitions.Get<ArticleDefinition>(hunt.Definition.Price.Id).HintLocaKey.Translate();
        _helpText.Value = hunt.Definition.CommoditiesHelpLocaKey.Translate();
        _departureButton.Init(Depart, () => Context.Notifications.ShowTranslated(hunt.Definition.ActivationErrorLocaKey));
        _departureButton.SetContent(hunt.Definition.ActivationLocaKey.Translate());
        _departureButton.SetEnabled(hunt.CanDepart());
        ShowAgainOn<ICommodityEvent>();
        ShowAgainOn<TreasureHuntEvents.OnTreasureHuntSlotPurchased>();
    }

    /// <summary>
    /// Lets the hunt leave. The camera shows its camp, if that stands at the station already, and then the popup comes back with the map.
    /// </summary>
    void Depart()
    {
        var (data, hunt) = (Event, Hunt!.Id);
        Context.ScreenNavigator.NavigateToStationWithoutTransition();
        Context.ProcessCommand(new ActivateTreasureHuntData(hunt));
        Context.EnqueueAction(() => OpenMap(data), PopupOrder.AfterFilm);
    }

    void OpenMap(EventData data)
    {
        if (data.Activity.IsValid(Context.ServerTime)) Context.ScreenNavigator.NavigateToEvent(data, EventTabs.TreasureHunt);
    }
}
