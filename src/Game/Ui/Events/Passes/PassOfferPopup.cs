namespace Hollowmere.Ui;

/// <summary>
/// Sells packs of one special offer, and shows the prizes to which they lead. The popup closes when a pack is bought, or the offer is over.
/// </summary>
public abstract class PassOfferPopup<TData> : MerrowPopup<TData>
{
    [Wire] RewardView? _rewards;
    [Wire] CountdownBehaviour _timeLeft = null!;

    bool _wasPlayed;

    protected abstract SpecialOfferData Offer { get; }

    /// <summary>The time from which the offer can't be bought any more.</summary>
    protected virtual DateTime EndsAt => Offer.ExpiresAt;

    bool IsPlayable => Context.GameModel.IsPlayable(Offer.Definition.EventId);

    /// <summary>The pack that is sold, if it holds points that a track still lacks; otherwise null.</summary>
    protected virtual SpecialOfferPack? PointsPack => null;

    protected virtual string MissingPackError => $"Special offer '{Offer.Definition.Id}' has incorrectly defined packs.";

    /// <summary>What the player would win.</summary>
    protected virtual Reward Prizes => default;

    protected override void Init()
    {
        _wasPlayed = IsPlayable;
        _rewards?.Init(Prizes);
        _timeLeft.SetActive(_timeLeft.ShowExpiry(EndsAt));
        if (!Offer.Presented) Context.ProcessCommand(new SpecialOfferPresentedInput(Offer.Definition.Id));
        RegisterEvent<ShopEvents.OnSpecialOfferPurchased>(OnSpecialOfferPurchased);
        if (PointsPack != null) RegisterEvent<MilestoneEvents.OnMilestoneProgressChanged>(OnMilestoneProgressChanged);
        ScheduleEachSecond(CloseWhenOver);
        if (Offer.Packs.Where(static pack => pack.IsInApp).Select(static pack => pack.ReferenceId.ToString())
            .ToList() is [var first, ..] ids)
            Context.EventTracking.SendShopOpen(
                Offer.Metadata.IsRewardPass ? ShopOpenEvent.CreateEventPassDetail(ids) : ShopOpenEvent.CreateEPOfferDetail(first));
    }

    protected override void OnClose()
    {
        base.OnClose();
        Context.EventTracking.SendShopClose();
    }

    protected void Show(SpecialOfferPackView view, SpecialOfferPack? pack)
    {
        view.SetActive(pack != null);
        if (pack != null) view.Init(Offer, pack);
        else Log.Error(MissingPackError, GetType().Name);
    }

    /// <summary>
    /// Updates the offer, or closes it if nothing is lacking any more. The server reports points a moment after they were earned.
    /// </summary>
    void OnMilestoneProgressChanged(MilestoneEvents.OnMilestoneProgressChanged e)
    {
        if (PointsPack!.Definition.IsLacked(Context.GameModel)) Init();
        else CloseAlone();
    }

    /// <summary>Closes the popup when the offer is over or the event has ended: the prizes that it shows are out of reach then.</summary>
    void CloseWhenOver()
    {
        if (EndsAt <= Context.ServerTime || IsPlayable != _wasPlayed) CloseAsExpired("shop.offer_over");
    }

    void OnSpecialOfferPurchased(ShopEvents.OnSpecialOfferPurchased e)
    {
        if (e.OfferId == Offer.Definition.Id) CloseAlone();
    }
}
