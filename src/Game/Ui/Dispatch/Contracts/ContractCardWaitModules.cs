namespace Hollowmere.Ui;

/// <summary>Shows the time until the slot's next contract, and a button that skips the wait for gems.</summary>
public sealed class ContractCardSpeedUpModule : ContractCardModule
{
    [Wire] Text _infoText = null!, _actionText = null!;
    [Wire] CountdownBehaviour _countdown = null!;
    [Wire] SpeedUpButton _speedUpButton = null!;

    /// <summary>Skips the wait in exchange for a video, or for free if the player can skip videos.</summary>
    [Wire] BuyButtonBehaviour? _videoSkipButton;

    /// <summary>Also visible for the moment in which the server chooses the next contract.</summary>
    protected override bool IsVisible => Container.Contract != null && State is ContractState.AcceptCooldown or ContractState.None;

    public override void OnReturnToPool()
    {
        _speedUpButton.Stop();
        _videoSkipButton?.Clear();
    }

    protected override void OnInit()
    {
        _infoText.Value = Container.VisualDefinition.AwayLocaKey.Translate();
        _actionText.Value = Container.VisualDefinition.SpeedUpLocaKey.Translate();
        _countdown.Init(Contract.UsableFrom ?? default, "…");
        _speedUpButton.SetActive(Contract.UsableFrom != null);
        var id = Container.ContractId;
        if (Contract.UsableFrom is { } end)
        {
            Container.ScheduleInit(end);
            _speedUpButton.Init(
                Context.ServerTime, end, () => Context.ProcessCommand(new SpeedUpContractInput(id.ListId, id.SlotId)), null,
                List.SpeedUpPriceCoefficient);
        }
        if (_videoSkipButton != null) InitVideo(_videoSkipButton);
    }

    void InitVideo(BuyButtonBehaviour button)
    {
        bool skips = Context.HasSkipAd();
        button.SetActive(Contract.UsableFrom != null && List.SpeedUpVideoRewardId != 0 && Context.CanDouble());
        if (!button.Object.Active) return;
        var (startedAt, availableFrom) = (DateTime.MinValue, Context.GetModel<IContractModel>().GetNextVideoSpeedUpAt(ListId));
        if (skips && availableFrom <= Context.ServerTime) _speedUpButton.SetActive(false);
        var video = new VideoStrategyParameters(
            List.SpeedUpVideoRewardId, availableFrom, IsDouble: false, null, Context, time => startedAt = time,
            skips ? "GUI1292".Translate() : null);
        button.Init(
            new VideoStrategy(video with { HideAdButton = skips }),
            () => Context.ProcessCommand(new SpeedUpContractWithVideoInput(ListId, Slot, startedAt)));
        button.SetStyle(skips ? ButtonStyle.Boosted : ButtonStyle.Secondary);
    }
}

/// <summary>Shows the time until the reward of a reservation, and a button that skips the wait for gems.</summary>
public sealed class ContractCardSpeedUpReservationModule : ContractCardModule
{
    [Wire] CountdownBehaviour _countdown = null!;
    [Wire] SpeedUpButton _speedUpButton = null!;

    protected override bool IsVisible => State == ContractState.ReservationActive;

    public override void OnReturnToPool() => _speedUpButton.Stop();

    protected override void OnInit()
    {
        var (id, end) = (Container.ContractId, Contract.ReservedUntil!.Value);
        Container.ScheduleInit(end);
        _countdown.Init(end, "");
        _speedUpButton.Init(
            end - Contract.ReservationDuration, end,
            () => Context.ProcessCommand(new SpeedUpContractReservationInput(id.ListId, id.SlotId)), null,
            List.SpeedUpPriceCoefficient);
    }
}

/// <summary>Sells a slot that the player does not have, or leads to the pass that opens it.</summary>
public sealed class ContractCardPurchaseModule : ContractCardModule
{
    [Wire] Text _actionText = null!;
    [Wire] BuyButtonBehaviour _buyButton = null!;

    protected override bool IsVisible => Container.Contract == null;

    public override void OnReturnToPool() => _buyButton.Clear();

    protected override void OnInit()
    {
        var slot = Container.SlotDefinition;
        var purchase = new PurchaseContractInput(ListId, Slot);
        _actionText.Value = (slot.IsOneTimeContract ? "GUI740" : Container.VisualDefinition.PurchaseLocaKey).Translate();
        if (slot.UnlockedBy != 0 && !Context.GetModel<IUnlockedContentModel>().IsClaimed(slot.UnlockedBy, out _))
        {
            _buyButton.Init(new ClaimStrategy(Context, DateTime.MinValue, ClaimButtonType.Unlock), () => OfferPass(slot.UnlockedBy));
            _buyButton.SetContent("GUI645".Translate());
        }
        else
            _buyButton.Init(
                StrategyFor(slot.Price, purchase), () => Context.ProcessCommand(purchase),
                () => Context.Shop.TryResolveInsufficient(slot.Price, ResolveInsufficientOptions.ShowFloatingText));
    }

    BuyButtonStrategy StrategyFor(Article price, PurchaseContractInput purchase)
    {
        if (price.IsVideo())
            return new VideoStrategy(
                new(VideoRewardCategory.ContractRental, Context.GetModel<IContractModel>().GetNextVideoRentAt(ListId), false, null, Context));
        return price.IsFree()
            ? new ClaimStrategy(Context, DateTime.MinValue)
            : new BuyWithArticlesStrategy(new(
                Context, price, () => !Context.ValidateCommand(purchase).IsFail, BuyWithArticlesOptions.ForceEnabledVisuals));
    }

    void OfferPass(int unlockId)
    {
        var (offer, _) = EventUtils.GetSpecialOfferForEventPass(unlockId, Context);
        Context.ScreenNavigator.ToPassOffer(Context.GetModel<IMilestoneModel>().ById(offer?.Metadata.UnlockedMilestoneId ?? 0));
    }
}
