namespace Hollowmere.Ui;

/// <param name="OfferId">The journey to be shown first; 0 for the one that was shown last.</param>
[PopupData(PopupIds.Journey)]
public sealed record JourneyParameters(int OfferId = 0);

/// <summary>An offer as a line with stops: each pack takes a train one stop nearer to the prize at its end.</summary>
public sealed class JourneyPopup : MerrowPopup<JourneyParameters>
{
    [Wire] Image _picture = null!;
    [Wire] Text _title = null!;
    [Wire] CountdownBehaviour _expiresIn = null!;

    /// <summary>The buttons of the journeys, if there are several.</summary>
    [Wire] DataButtonsPanel<SpecialOfferData> _offerPanel = new();
    [Wire] JourneyPath _path = null!;

    SpecialOfferData? _offer;
    List<SpecialOfferData> _offers = [];

    bool IsSeen => State is PopupState.Open or PopupState.Hidden;

    /// <summary>Returns the journeys with a stop ahead, in the order of their tabs.</summary>
    public static List<SpecialOfferData> GetJourneys(PresentationContext context) =>
        Sort(context.Shop.GetSpecialOffers(static offer => offer.IsJourney));

    protected override void Init()
    {
        RegisterEvent<ShopEvents.OnSpecialOfferPurchased>(OnSpecialOfferPurchased);
        ShowOffer(State == PopupState.Hidden || Parameters.OfferId == 0 ? _offer?.Definition.Id : Parameters.OfferId);
        ScheduleEachSecond(FollowOffers);
    }

    protected override void OnClosed() => _path.Clear();

    void OnSpecialOfferPurchased(ShopEvents.OnSpecialOfferPurchased e) => ScheduleOnNextTick(DriveOn);

    /// <summary>
    /// Moves the train as soon as no other popup covers this one. This is checked on every tick, since the popup isn't shown again if the
    /// popup of the bought pack closes before it has fully covered this one.
    /// </summary>
    void DriveOn()
    {
        if (_offer == null || State != PopupState.Open) return;
        if (Context.Popups.Peek() == this) _path.Init(_offer);
        else ScheduleOnNextTick(DriveOn);
    }

    /// <summary>Updates the journeys if one has ended or begun in the meantime. If the shown one has ended, the popup closes.</summary>
    void FollowOffers()
    {
        if (State == PopupState.Open && Context.Popups.Peek() == this && !FindOffers().SequenceEqual(_offers))
            ShowOffer(_offer?.Definition.Id);
    }

    static List<SpecialOfferData> Sort(IEnumerable<SpecialOfferData> offers) =>
        [.. offers.OrderBy(static offer => (offer.Definition.Priority, offer.Definition.Id))];

    /// <summary>
    /// Returns the journeys to show. One that the player has just completed stays, so that they see the train at its end.
    /// </summary>
    List<SpecialOfferData> FindOffers() =>
        !IsSeen ? GetJourneys(Context) : Sort(GetJourneys(Context).Union(_offers.Where(offer => offer.IsAvailable(Context.ServerTime))));

    void ShowOffer(int? offerId)
    {
        _offers = FindOffers();
        _offer = _offers.Find(offer => offer.Definition.Id == offerId)
            ?? (IsSeen ? null : _offers.FirstOrDefault());               // not another journey: a click could buy from that by mistake
        if (_offer == null)
        {
            if (IsSeen) Context.Notifications.ExplainClosing("shop.offer_over");
            if (State == PopupState.Hidden) ScheduleOnNextTick(CloseSelf);
            else CloseSelf();
            return;
        }
        _title.Value = Context.AppendDebugId(_offer.Definition.NameLocaKey.Translate(), _offer.Definition.Id);
        Context.Assets.LoadSprite(_picture, _offer.Definition.HudSpriteId);
        _expiresIn.ShowExpiry(_offer.ExpiresAt);
        _path.Init(_offer);
        if (!_offer.Presented) _path.ShowWay();
        _offerPanel.Init(_offers.Count > 1 ? _offers : [], _offer, Context, offer => ShowOffer(offer.Definition.Id));
        Context.Shop.Present(_offer);
        Context.ShopNotifications.Journeys.MarkSeen(_offer.Definition.Id);
    }
}

/// <summary>Shows the name, the icon and the end of a journey on its button.</summary>
public sealed class JourneyTabButtonHandler : OrvelKestraBehavior<PresentationContext>, IDataButtonHandler<SpecialOfferData>
{
    [Wire] Text _text = null!;
    [Wire] Image _icon = null!;
    [Wire] CountdownBehaviour _timeLeft = null!;
    [Wire] GameNotificationBehaviour _notification = null!;

    public void Init(SpecialOfferData data)
    {
        _text.Value = data.Definition.NameLocaKey.Translate();
        Context.Assets.LoadSprite(_icon, data.Definition.HudSpriteId);
        _timeLeft.SetActive(_timeLeft.ShowExpiry(data.ExpiresAt));
        _notification.SetIdentifier(ShopNotification.EncodeJourneyOfferNotificationId(data.Definition.Id));
    }
}
