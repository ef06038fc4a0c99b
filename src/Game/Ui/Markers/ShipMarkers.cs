namespace Hollowmere.Ui;

/// <summary>The marker over the empty quay. It shows from which level on ships come, or when the next one arrives.</summary>
public sealed class DockMarker : ClickableMarker
{
    [Wire] UiRect _lockedHolder = null!;
    [Wire] Text _levelRequiredText = null!;
    [Wire] CountdownBehaviour _countdown = null!;

    ContractData? _ship;

    public void Init(ContractData? ship, Action onClick)
    {
        _ship = ship;
        SetAction(onClick);
        Refresh();
    }

    protected override void WhenCreated() => RefreshOn<PlayerEvents.OnPlayerLeveledUp>();

    protected override void Refresh()
    {
        int levelFrom = Context.GetModel<IShipModel>().LevelFrom;
        bool isLocked = Context.GetModel<IPlayerModel>().Level < levelFrom;
        _lockedHolder.SetActive(isLocked);
        _levelRequiredText.Value = $"{levelFrom}";
        if (!isLocked && _ship?.UsableFrom is { } usableFrom) _countdown.Init(usableFrom, "");
    }
}

/// <summary>
/// The marker over a ship. It shows whether the ship is new, waits for its cargo, or can be loaded with the goods in the warehouse.
/// </summary>
public sealed class ShipMarker : ClickableMarker
{
    [Wire] Image _mainImage = null!, _progressImage = null!;
    [Wire] Text _remainingTimeText = null!;

    /// <summary>The captain, who calls the player to a new ship.</summary>
    [Wire] Image _captainMarkerPanel = null!;
    [Wire] Sprite _newOfferSprite = null!, _offerActivatedSprite = null!, _cargoReadySprite = null!;

    ContractData? _ship;

    public void Init(ContractData ship, Action onClick)
    {
        _ship = ship;
        SetAction(onClick);
        Refresh();
    }

    protected override void EveryFrame()
    {
        if (UpdateState.LowPriorityPrimeUpdate) Refresh();
    }

    protected override void Refresh()
    {
        if (_ship == null) return;
        var now = Context.ServerTime;
        bool isNew = _ship.CanActivate(now), isReady = !isNew && Context.GetModel<IWarehouseModel>().HasEnough(_ship.Conditions);
        _mainImage.Sprite = isNew ? _newOfferSprite : isReady ? _cargoReadySprite : _offerActivatedSprite;
        _captainMarkerPanel.SetActive(isNew);
        _progressImage.SetActive(!isNew && !isReady);
        _progressImage.Fill = _ship.RemainingPercents(now);
        bool hasEnd = !isNew && _ship.ExpiresAt?.IsNever() == false;
        _remainingTimeText.SetActive(hasEnd);
        if (hasEnd) _remainingTimeText.Value = _ship.RemainingTime(now).Format(TimeSpanFormat.HighestTwo);
    }
}
