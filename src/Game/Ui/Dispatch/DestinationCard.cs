namespace Hollowmere.Ui;

/// <summary>Shows which goods a destination gives, how long a trip takes, and how much of these goods the player has.</summary>
public sealed class DestinationCard : RefreshingView
{
    /// <summary>From this duration on, the player is told beforehand how long the trip takes.</summary>
    static readonly TimeSpan LongTrip = TimeSpan.FromMinutes(30);

    [Wire] Text _titleText = null!;
    [Wire] Text _articleText = null!;
    [Wire] StylizedText _travelTimeText = null!;

    [Wire] Text _ownedText = null!;

    /// <summary>The amount of the article that jobs still lack; hidden if they lack none.</summary>
    [Wire] Text _missingText = null!, _missingForText = null!;
    [Wire] UiRect _missing = null!;
    [Wire] ProgressBarFormattedComponent _roomBar = null!;

    /// <summary>The filled part of <see cref="_roomBar"/>: red while the warehouse is full.</summary>
    [Wire] Image _roomFill = null!;
    [Wire] Sprite _freeBar = null!, _fullBar = null!;

    [Wire] Image _placeImage = null!;
    [Wire] Image _articleImage = null!;
    [Wire] UiRect _boostedVisualsHolder = null!;
    [Wire] Text _boostMultiplierText = null!;

    [Wire] TripTargetMultiplierView _conversion = null!;

    /// <summary>Hidden for passenger lines, which are upgraded on the departure board.</summary>
    [Wire] Button _upgradeButton = null!;

    /// <summary>Only one of these three elements is visible. It stands below the title.</summary>
    [Wire] Text _explanation = null!;
    [Wire] LogisticsTrackView _logisticsTrack = null!;
    [Wire] ArrivalsDeparturesCard _arrivalsDepartures = null!;

    /// <summary>
    /// A pack that improves this destination. It replaces the bar that shows the room in the warehouse. For gold, which takes no room, the
    /// bar is hidden as well.
    /// </summary>
    [Wire] SpecialOfferPackView _offer = null!;
    [Wire] UiRect _room = null!;

    DestinationData _data = null!;

    public void Init(DestinationData data)
    {
        _data = data;
        _titleText.Value = data.Definition.NameLocaKey.Translate();
        _articleText.Value = data.Definition.Article.NameLocaKey.Translate();
        _travelTimeText.ShowTravelTime(data, Context);
        Context.Assets.LoadSprite(_placeImage, data.Definition);
        Context.Assets.LoadSprite(_articleImage, data.Definition.Article);
        _conversion.Init(data);
        InitUpgrade();
        _data.InitBoostVisuals(_boostedVisualsHolder, _boostMultiplierText, Context);
        InitShortcutCard();
        InitOffer();
        ShowStock();
    }

    /// <summary>Removes the offer when it has ended. The card is also enabled before it has its first data.</summary>
    protected override void Refresh()
    {
        if (_data != null) InitOffer();
    }

    void InitUpgrade()
    {
        _data.GetDestinationState(Context.GameModel, out _, out _, out bool canBeUpgraded);
        _upgradeButton.SetActive(canBeUpgraded && !_data.IsGoldDestination());
        _upgradeButton.SetOnClickListener(() => Context.Popups.Open(new DestinationParameters(_data.Definition.Id)));
    }

    void InitShortcutCard()
    {
        var track = LogisticsTrackView.FindOpenTrack(_data.ArticleId, Context);
        bool hasBoard = _data.IsGoldDestination() && Context.HasFeature(Feature.PassengerStation);
        _logisticsTrack.SetActive(track != null);
        _arrivalsDepartures.SetActive(hasBoard);
        _explanation.SetActive(track == null && !hasBoard);
        _explanation.Value = Explain(_data.GetTravelTime(Context));
        if (track != null) _logisticsTrack.Init(track);
        if (hasBoard) _arrivalsDepartures.Init(_data);
    }

    static string Explain(TimeSpan trip) => trip < LongTrip
        ? "dispatch.fetch".Translate()
        : "dispatch.fetch_far".Translate(trip.InWords());

    void InitOffer()
    {
        var offers = Context.Shop.GetSpecialOffers(one => one.Metadata.BoostedDestinationIds?.Contains(_data.LocationId) == true);
        var pack = offers.SelectMany(Context.Shop.GetShownPacks).FirstOrDefault(static pack => pack.IsAvailable);
        _offer.SetActive(pack != null);
        _room.SetActive(pack == null && !_data.IsGoldDestination());
        RefreshAt(pack == null ? null : offers[0].ExpiresAt);
        if (pack == null) return;
        _offer.Init(offers[0], pack);
        Context.Shop.Present(offers[0]);
    }

    void ShowStock()
    {
        var warehouse = Context.GetModel<IWarehouseModel>();
        var goods = new GoodsGuide(Context);
        int missing = goods.SupplyForJobs(_data.ArticleId).Missing;
        _ownedText.Value = $"{warehouse.GetAmount(_data.ArticleId):N0}";
        _missing.SetActive(missing > 0);
        _missingText.Value = $"{missing:N0}";
        _missingForText.Value = (goods.IsSought(_data.ArticleId) ? "dispatch.for_all" : "dispatch.for_jobs").Translate();
        _roomBar.SetProgress($"{warehouse.Occupancy:N0}", $"{warehouse.Capacity:N0}", warehouse.Occupancy, warehouse.Capacity);
        _roomFill.Sprite = warehouse.IsFull() ? _fullBar : _freeBar;
    }
}
