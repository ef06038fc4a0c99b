namespace Hollowmere.Ui;

/// <summary>Shows an offer and its remaining time at the edge of the map. The button is visible while there is an offer.</summary>
public abstract class OfferHudButton : HudLayoutButton
{
    /// <summary>If an offer lasts longer than this, in days, the button doesn't show its end.</summary>
    const int EndlessDays = 365;

    [Wire] Button _button = null!;
    [Wire] CountdownBehaviour _countdown = null!;
    [Wire] UiRect _timeLeft = null!;
    [Wire] HoverHint _hint = null!;

    DateTime _nextChange;

    [Wire]
    protected GameNotificationBehaviour Badge { get; private set; } = null!;

    /// <summary>The current offers; the button shows the first one.</summary>
    protected List<SpecialOfferData> Offers { get; private set; } = [];

    protected abstract List<SpecialOfferData> FindOffers();
    protected abstract IEnumerable<string> GetBadges();
    protected abstract void OnClick();

    protected void Refresh()
    {
        Offers = Context.HasFeature(Feature.Shop) ? FindOffers() : [];
        SetVisible(Offers.Count > 0);
        Badge.SetIdentifiers(GetBadges());
        _nextChange = Offers.Select(CountdownTo).Append(Context.ServerTime.Date.AddDays(1)).Min();
        if (Offers.Count > 0) Show(Offers[0]);
    }

    protected virtual void Show(SpecialOfferData offer)
    {
        _hint.Key = offer.Definition.NameLocaKey ?? "";
        _timeLeft.SetActive((CountdownTo(offer) - Context.ServerTime).TotalDays < EndlessDays);
        _countdown.Init(CountdownTo(offer), "GUI344".Translate());
    }

    /// <summary>The time to which the button counts down.</summary>
    protected virtual DateTime CountdownTo(SpecialOfferData offer) => offer.ExpiresAt;

    protected override void WhenCreated() => _button.SetOnClickListener(OnClick);

    protected override void WhenEnabled()
    {
        _nextChange = DateTime.MinValue;
        RegisterEvent<ShopEvents.OnSpecialOfferReceived>(OnChange);
        RegisterEvent<ShopEvents.OnSpecialOfferPurchased>(OnChange);
    }

    protected override void EveryFrame()
    {
        if (Context.ServerTime >= _nextChange) Refresh();
    }

    protected void OnChange<TEvent>(TEvent e) => _nextChange = DateTime.MinValue;
}

/// <summary>Stands for all special offers of the shop and counts down to the one that ends first.</summary>
public sealed class SpecialOfferHudButton : OfferHudButton
{
    protected override List<SpecialOfferData> FindOffers() =>
    [
        .. Context.Shop.GetSpecialOffers(static offer => offer.IsGeneral()).OrderBy(static offer => offer.ExpiresAt),
    ];

    protected override IEnumerable<string> GetBadges() => [Notification.SpecialOffer];
    protected override void OnClick() => Context.ScreenNavigator.ToShop(ContentCategory.Regular, ShopCategory.SpecialOffer, null);
}

/// <summary>
/// Shows the first offer that has its own HUD picture; this includes offers of a pass or of a track's missing points. An offer that removes
/// adverts is hidden until the next day once the player has opened it.
/// </summary>
public sealed class SpecificOfferHudButton : OfferHudButton
{
    [Wire] Image _icon = null!;

    /// <summary>
    /// Puts offers that remove adverts first: they disappear once the player has looked at them, while an offer of a pass would hide them
    /// for weeks. Then comes the pass of the region that the player is looking at.
    /// </summary>
    protected override List<SpecialOfferData> FindOffers() =>
    [
        .. Context.Shop.GetSpecialOffers(offer => !string.IsNullOrEmpty(offer.Definition.HudSpriteId) && Match(offer))
            .OrderByDescending(IsSkipAd).ThenByDescending(IsOfShownRegion),
    ];

    protected override IEnumerable<string> GetBadges() => Offers is [var first, ..] && IsSkipAd(first)
        ? []
        : Offers.Select(static offer => ShopNotification.EncodeStagedOfferNotificationId(offer.Definition.Id));

    protected override void Show(SpecialOfferData offer)
    {
        base.Show(offer);
        if (IsSkipAd(offer)) Badge.SetNotification(1);                   // the button disappears when the player has looked at the offer
        Context.Assets.LoadSprite(_icon, offer.Definition.HudSpriteId);
    }

    /// <summary>
    /// Returns the time at which the next pack can be bought, if the offer has several stages and that one comes before its end.
    /// </summary>
    protected override DateTime CountdownTo(SpecialOfferData offer) =>
        SpecialOfferShopElement.IsStaged(offer.Definition) && offer.GetNextPack() is { } pack && !offer.IsMissed(pack, Context.ServerTime)
        && offer.GetPurchasableAt(pack) is var next && next > Context.ServerTime ? next : offer.ExpiresAt;

    protected override void OnClick()
    {
        var offer = Offers[0];
        Context.Storage.Save(StorageKeys.SpecificOfferLastOpened, new LastOpenedData(offer.Definition.Id, Context.ServerTime));
        if (offer.Metadata.IsRewardPass || IsOfPoints(offer)) Context.ScreenNavigator.ToPass(offer);
        else Context.ScreenNavigator.ToShop(offer.Definition.Id, null);
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        RegisterEvent<MilestoneEvents.OnMilestoneProgressChanged>(OnChange);
        RegisterEvent<OnScreenChangedEvent>(OnChange);
    }

    static bool IsOfPoints(SpecialOfferData offer) => SpecialOfferShopElement.EPOffers.Contains(offer.Definition.ShopElement);

    bool Match(SpecialOfferData offer) =>
        offer.Metadata.IsRewardPass ? Context.GameModel.IsUseful(offer)
        : IsOfPoints(offer) ? Context.GameModel.IsPlayable(offer.Definition.EventId)
            && offer.Packs.Any(pack => pack.IsAvailable && pack.Definition.IsLacked(Context.GameModel))
        : offer.IsGeneral() || (IsSkipAd(offer) && IsSkipAdMatch(offer));

    bool IsOfShownRegion(SpecialOfferData offer) =>
        offer.Metadata.IsRewardPass && offer.Metadata.UnlockedMilestoneId == Context.ScreenNavigator.ActiveRegion?.MilestoneId;

    static bool IsSkipAd(SpecialOfferData offer) => offer.Definition.Placement == SpecialOfferPlacement.SkipAd;

    bool IsSkipAdMatch(SpecialOfferData offer) => !Context.HasSkipAd()
        && Context.Storage.Load<LastOpenedData>(StorageKeys.SpecificOfferLastOpened, default) is var last
        && (last.OfferId != offer.Definition.Id || last.At.Date != Context.ServerTime.Date);

    readonly record struct LastOpenedData(int OfferId, DateTime At);
}

/// <summary>
/// Opens the journeys, which are offers in several stages. If there are several journeys, their pictures slide past one after the other.
/// </summary>
public sealed class JourneyOfferHudButton : OfferHudButton
{
    [Wire] UiRect _offersParent = null!;
    [Wire] JourneyHudIcon _offerIconPrefab = null!;

    /// <summary>Seconds for which each picture stands still, and in which the next one slides in.</summary>
    [Wire] float _animationDelay = 3, _animationSpeed = 0.6f;

    int _shown;
    Tween? _sliding;

    protected override List<SpecialOfferData> FindOffers() => JourneyPopup.GetJourneys(Context);

    protected override IEnumerable<string> GetBadges() =>
        Offers.Select(static offer => ShopNotification.EncodeJourneyOfferNotificationId(offer.Definition.Id));

    protected override void Show(SpecialOfferData offer)
    {
        base.Show(offer);
        _sliding?.Kill();
        _shown = 0;
        Context.Pool.ReturnChildren(_offerIconPrefab, _offersParent);
        foreach (var journey in Offers) Context.Pool.Retrieve(_offerIconPrefab, _offersParent)!.Init(journey);
        MoveStrip(0);
        if (Offers.Count > 1) ScheduleOnce(ShowNext, _animationDelay);
        else Unschedule(ShowNext);
    }

    protected override void OnClick() => Context.Popups.Open(new JourneyParameters(Offers[_shown].Definition.Id));

    void ShowNext()
    {
        if (Offers.Count == 0) return;                                   // the last offers have ended meanwhile
        int before = _shown;
        _shown = (_shown + 1) % Offers.Count;
        base.Show(Offers[_shown]);
        _sliding = Tween.Value(before, _shown, _animationSpeed, MoveStrip).Ease(Ease.SineInOut).On(this);
        ScheduleOnce(ShowNext, _animationSpeed + _animationDelay);
    }

    /// <param name="place">The index of the visible picture; a fraction while two of them slide past.</param>
    void MoveStrip(float place) =>
        _offersParent.AnchoredPosition = _offersParent.AnchoredPosition with { X = -place * _offerIconPrefab.Object.Rect!.SizeDelta.X };
}

/// <summary>The picture of one journey on the journeys' button.</summary>
public sealed class JourneyHudIcon : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _icon = null!;

    public void Init(SpecialOfferData offer) => Context.Assets.LoadSprite(_icon, offer.Definition.HudSpriteId);
}
